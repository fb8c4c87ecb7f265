import { useEffect, useEffectEvent, useRef, useState } from "react";
import { observable } from "@/core/async/observable";
import { useExclusive } from "@/core/async/useExclusive";
import { useObservable } from "@/core/async/useObservable";
import { currentUserId } from "@/core/auth/session";
import type { IntentResult } from "@/core/intents/intentResult";
import { useIntentRouter } from "../intents/useIntentRouter";
import { useConversationMessages } from "../threads/useConversationMessages";
import { askPersona, type Persona } from "./api";
import { texts } from "./texts";

const GREETING_DELAY_MS = 500;
const AUTOPLAY_DELAY_MS = 300;

export interface AvatarChatMessage {
  role: "user" | "assistant";
  content: string;
  audio_base64?: string | null;
  /** Drawn as a result card. */
  intent?: IntentResult;
}

interface AvatarChatOptions extends Persona {
  lang: "zh" | "en";
  autoGreet: boolean;
  /** What the persona says first. */
  opening?: string | null;
  playReply: (index: number, base64: string) => void;
}

/** A panel's conversation: the thread's history as it was at opening, and what has been said since. */
export function useAvatarChat(options: AvatarChatOptions) {
  const { conversationId, useMyAvatar, lang, autoGreet, opening } = options;
  const thread = useConversationMessages(conversationId);
  const { route } = useIntentRouter("avatar_chat");
  const [list] = useState(() => observable<AvatarChatMessage[]>([]));
  const entries = useObservable(list);
  const [historyTaken, setHistoryTaken] = useState(false);
  const [busy, run] = useExclusive();
  const [spokenGreeting, setSpokenGreeting] = useState<string | null>(null);
  const sessionId = useRef<string | null>(null);

  const append = (entry: AvatarChatMessage) => list.set([...list.get(), entry]);
  const say = (content: string) => append({ role: "assistant", content });

  function keepReply(content: string, reply: Awaited<ReturnType<typeof askPersona>>) {
    sessionId.current = reply?.session_id ?? sessionId.current;
    append({ role: "assistant", content, audio_base64: reply?.audio_base64 });
    void thread.saveMessage("assistant", content);
  }

  const takeHistory = useEffectEvent(() => {
    list.set(
      thread.messages.map(({ role, content }) => ({ role: role === "user" ? role : "assistant", content })),
    );
    if (opening) say(opening);
    setHistoryTaken(true);
  });

  const greet = useEffectEvent(async () => {
    if (list.get().length > 0) return;
    await run(async () => {
      const reply = await askPersona(options, { message: texts.introduceYourself[lang], history: [] });
      keepReply(reply ? reply.response || texts.hello[lang] : texts.builtInGreeting[lang], reply);
      setSpokenGreeting(reply?.audio_base64 ?? null);
    });
  });

  async function send(message: string) {
    const history = list.get().map(({ role, content }) => ({ role, content }));
    append({ role: "user", content: message });
    // Awaited, so that a quick reply cannot be stored ahead of its question.
    await thread.saveMessage("user", message);

    const intent = useMyAvatar && (await route(message, conversationId));
    if (intent) return append({ role: "assistant", content: String(intent.result?.name_cn ?? ""), intent });
    if (!(await currentUserId())) return say(texts.logInToChat[lang]);

    const reply = await askPersona(options, { message, history, sessionId: sessionId.current });
    if (reply) keepReply(reply.response || "...", reply);
    else say(texts.wentWrong[lang]);
  }

  const playGreeting = useEffectEvent((base64: string) => options.playReply(0, base64));

  const historyArrived = !thread.loading && !thread.failed;
  useEffect(() => {
    if (historyArrived && !historyTaken) takeHistory();
  }, [historyArrived, historyTaken]);

  // The greeting waits for the history, which would otherwise replace it.
  useEffect(() => {
    if (!historyTaken || !autoGreet) return;
    const timer = setTimeout(() => greet(), GREETING_DELAY_MS);
    return () => clearTimeout(timer);
  }, [historyTaken, autoGreet]);

  useEffect(() => {
    if (!spokenGreeting) return;
    const timer = setTimeout(() => playGreeting(spokenGreeting), AUTOPLAY_DELAY_MS);
    return () => clearTimeout(timer);
  }, [spokenGreeting]);

  const pendingHistory = thread.failed ? "failed" : "loading";
  const ask = (text: string) => run(() => send(text));
  return {
    entries,
    busy,
    say,
    ask,
    history: historyTaken ? "shown" : pendingHistory,
    retry: thread.loadMessages,
  };
}
