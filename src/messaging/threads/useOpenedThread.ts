import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useNavigate, useSearchParams } from "react-router";
import { pickText } from "@/core/language/text";
import { isMicUnsupportedBrowser } from "@/platform/microphone/capture";
import { acquireMicGrant } from "@/platform/microphone/micGrant";
import { toast } from "@/ui/overlays/lazyToast";
import type { AIThread, AIThreads } from "./aiThread";
import { texts } from "./texts";

/** The AI thread that takes the list's place: opened by a tap, or by the query key "open". */
export function useOpenedThread(userId: string | undefined, threads: AIThreads) {
  const navigate = useNavigate();
  const [query, setQuery] = useSearchParams();
  const [thread, setThread] = useState<AIThread | null>(null);
  const [isTapped, setTapped] = useState(false);
  const [initialMessage, setInitialMessage] = useState<string | null>(null);
  const followingLink = useRef(false);

  function show(known: AIThread) {
    setThread(known);
    threads.markRead(known.id);
  }

  async function open(tapped: AIThread) {
    if (tapped.type === "voice_chat") {
      if (isMicUnsupportedBrowser()) {
        toast.error(pickText(texts.micUnsupported));
        return;
      }
      // A browser grants the microphone only inside the tap.
      await acquireMicGrant();
    }
    setTapped(true);
    show(tapped);
  }

  const followLink = useEffectEvent(async (link: URLSearchParams, type: string) => {
    setTapped(false);
    setInitialMessage(link.get("initialMsg") || null);
    setQuery({}, { replace: true });
    if (type === "video_meeting") return navigate("/home/activity/new?type=meeting");

    const title = link.get("title") || "Chat";
    const contestant_id = link.get("contestantId");
    const linkedId = link.get("threadId");
    const id = linkedId || (await threads.findOrCreateThread(type, title, contestant_id));
    if (!id) return;

    const known = linkedId ? undefined : threads.conversations.find((candidate) => candidate.id === id);
    if (known) show(known);
    else
      setThread({
        id,
        type,
        title,
        contestant_id,
        last_message: null,
        last_message_at: null,
        unread_count: 0,
      });
  });

  useEffect(() => {
    const type = query.get("open");
    if (!userId || !type || followingLink.current) return;
    followingLink.current = true;
    void followLink(query, type).finally(() => {
      followingLink.current = false;
    });
  }, [query, userId]);

  return {
    thread,
    /** A link may have led here, and opens no microphone. */
    isTapped,
    initialMessage,
    open,
    onInitialMessageConsumed: () => setInitialMessage(null),
    close() {
      setThread(null);
      setInitialMessage(null);
    },
  };
}
