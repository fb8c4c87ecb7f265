import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useSearchParams } from "react-router";
import { pickText } from "@/core/language/text";
import { isMicUnsupportedBrowser } from "@/platform/microphone/capture";
import { acquireMicGrant } from "@/platform/microphone/micGrant";
import { useNavigate } from "@/ui/frame/useNavigate";
import { toast } from "@/ui/overlays/lazyToast";
import type { AIThread, AIThreads } from "./aiThread";
import { texts } from "./texts";

/** The AI thread that takes the list's place: opened by a tap, or by the query key "open". */
export function useOpenedThread(userId: string | undefined, threads: AIThreads) {
  const navigate = useNavigate();
  const [query, setQuery] = useSearchParams();
  const [thread, setThread] = useState<AIThread | null>(null);
  const [isTapped, setTapped] = useState(false);
  /** A text that came with the address. No link speaks for the user, so it waits until they send it. */
  const [proposal, setProposal] = useState<string | null>(null);
  /** What the persona says first. */
  const [opening, setOpening] = useState<string | null>(null);
  const followingLink = useRef(false);

  function close() {
    setThread(null);
    setProposal(null);
    setOpening(null);
  }
  // Nobody reads on once its user has signed out, in whichever window.
  if (thread && !userId) close();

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

  async function openTitled(
    type: string,
    title: string,
    contestant_id: string | null = null,
    linkedId: string | null = null,
  ) {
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
  }

  const followLink = useEffectEvent(async (link: URLSearchParams, type: string) => {
    setTapped(false);
    setProposal(link.get("initialMsg") || null);
    setQuery({}, { replace: true });
    if (type === "video_meeting") return navigate("/home/activity/new?type=meeting");
    await openTitled(type, link.get("title") || "Chat", link.get("contestantId"), link.get("threadId"));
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
    proposal,
    opening,
    open,
    /** Opens the My AI thread, where My AI speaks first. */
    openMyAI(title: string, firstLine: string) {
      setOpening(firstLine);
      return openTitled("my_ai", title);
    },
    onProposalTaken: () => setProposal(null),
    close,
  };
}
