/*
 * Runs a text conversation with a persona on top of a stored thread. The newest page of the thread
 * is copied into a local list once, and from then on the list grows by itself: new entries are
 * appended and older pages are put in front. A question passes through the intent dispatcher if My
 * AI answers, and otherwise, or if no intent is found, goes to `askPersona`. The greeting and the
 * questions share one `run`, which also drives `busy`. The order is history, then opening, then
 * greeting.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { observable } from "@/core/async/observable";
import { useExclusive } from "@/core/async/useExclusive";
import { useObservable } from "@/core/async/useObservable";
import { currentUserId } from "@/core/auth/session";
import { createPastReader } from "@/core/chat/history/pastReader";
import type { IntentResult } from "@/core/intents/intentResult";
import { useIntentRouter } from "../intents/useIntentRouter";
import { PAGE_SIZE, readMessagePage } from "../threads/api";
import type { StoredMessage } from "../threads/threadMessages";
import { useConversationMessages } from "../threads/useConversationMessages";
import { askPersona, type Persona } from "./api";
import { texts } from "./texts";

const GREETING_DELAY_MS = 500;
const AUTOPLAY_DELAY_MS = 300;

export interface AvatarChatMessage {
  id: string;
  role: "user" | "assistant";
  content: string;
  /**
   * Set only on replies received while the panel is open; `entryOf` does not take audio from
   * stored messages.
   */
  audio_base64?: string | null;
  /** Drawn as a result card. */
  intent?: IntentResult;
}

interface AvatarChatOptions extends Persona {
  lang: "zh" | "en";
  autoGreet: boolean;
  /** What the persona says first. */
  opening?: string | null;
  playReply: (entryId: string, base64: string) => void;
}

/**
 * Any stored role other than "user" is shown as the assistant's.
 */
const entryOf = ({ id, role, content }: StoredMessage): AvatarChatMessage => ({
  id,
  role: role === "user" ? role : "assistant",
  content,
});

/** What is listed of a thread, and its older messages for a reader who reads on at the beginning. */
function createEntries(threadId: string | null) {
  const list = observable<AvatarChatMessage[]>([]);
  const past = createPastReader<StoredMessage>({
    pageSize: PAGE_SIZE,
    readPage: async (until) => (threadId ? readMessagePage(threadId, until) : []),
    // The list runs from oldest to newest and pages run the other way, so a page is reversed
    // before it goes in front. If m5 is already listed, the page m5, m4, m3 adds m3, m4. The
    // result tells the reader whether anything new was added.
    insert(page) {
      const listed = new Set(list.get().map(({ id }) => id));
      const older = page.filter(({ id }) => !listed.has(id)).reverse();
      list.set([...older.map(entryOf), ...list.get()]);
      return older.length > 0;
    },
  });
  return { list, past };
}

/** A panel's conversation: the thread's history as it was at opening, and what has been said since. */
export function useAvatarChat(options: AvatarChatOptions) {
  const { conversationId, useMyAvatar, lang, autoGreet, opening } = options;
  const thread = useConversationMessages(conversationId);
  const { route } = useIntentRouter("avatar_chat");
  // The initializer runs once per mount, so a different `conversationId` needs a remount to get
  // its own list and reader.
  const [{ list, past }] = useState(() => createEntries(conversationId));
  const entries = useObservable(list);
  const [historyTaken, setHistoryTaken] = useState(false);
  const [busy, run] = useExclusive();
  const [spokenGreeting, setSpokenGreeting] = useState<AvatarChatMessage | null>(null);
  const sessionId = useRef<string | null>(null);

  function append(said: Omit<AvatarChatMessage, "id">) {
    const entry = { ...said, id: crypto.randomUUID() };
    list.set([...list.get(), entry]);
    return entry;
  }

  // Shows a line without saving it to the thread, unlike `keepReply`. Notices and the opening
  // therefore are not written to the history by this hook.
  const say = (content: string) => void append({ role: "assistant", content });

  function keepReply(content: string, reply: Awaited<ReturnType<typeof askPersona>>) {
    // A reply without a session id must not wipe the one already held, since the next question
    // sends it again.
    sessionId.current = reply?.session_id ?? sessionId.current;
    void thread.saveMessage("assistant", content);
    return append({ role: "assistant", content, audio_base64: reply?.audio_base64 });
  }

  const takeHistory = useEffectEvent(() => {
    // Beyond a page, an earlier opening's may have a gap after them.
    const newest = thread.messages.slice(-PAGE_SIZE);
    // This replaces the list, so the opening has to be added afterwards. The older-message reader
    // starts from the same page, newest first.
    list.set(newest.map(entryOf));
    past.begin(newest.toReversed());
    if (opening) say(opening);
    setHistoryTaken(true);
  });

  const greet = useEffectEvent(async () => {
    // A stored history or an opening already fills the list, and then no greeting is requested.
    if (list.get().length > 0) return;
    await run(async () => {
      const reply = await askPersona(options, { message: texts.introduceYourself[lang], history: [] });
      // No reply at all gives the built-in greeting; a reply with empty text gives the short hello
      // but keeps its audio.
      const words = reply ? reply.response || texts.hello[lang] : texts.builtInGreeting[lang];
      setSpokenGreeting(keepReply(words, reply));
    });
  });

  async function send(message: string) {
    // However far back its user has read.
    const history = list
      .get()
      .slice(-PAGE_SIZE)
      .map(({ role, content }) => ({ role, content }));
    // Both this and the history are read before the new message is appended, otherwise the message
    // would be sent twice and the search would stop at it. A card counts as the last intent only
    // if no user message followed it; plain assistant lines in between are skipped.
    const last = list.get().findLast(({ role, intent }) => role === "user" || intent)?.intent;
    append({ role: "user", content: message });
    // Awaited, so that a quick reply cannot be stored ahead of its question.
    await thread.saveMessage("user", message);

    // A recognized intent answers with a card and ends here, so the persona is not asked as well.
    const intent = useMyAvatar && (await route(message, { sessionId: conversationId, last }));
    if (intent)
      return void append({ role: "assistant", content: String(intent.result?.name_cn ?? ""), intent });
    if (!(await currentUserId())) return say(texts.logInToChat[lang]);

    const reply = await askPersona(options, { message, history, sessionId: sessionId.current });
    // An empty reply is shown and saved as "...", whereas a missing reply only shows an error line
    // that is not saved.
    if (reply) keepReply(reply.response || "...", reply);
    else say(texts.wentWrong[lang]);
  }

  const playGreeting = useEffectEvent(({ id, audio_base64 }: AvatarChatMessage) => {
    if (audio_base64) options.playReply(id, audio_base64);
  });

  const historyArrived = !thread.loading && !thread.failed;
  useEffect(() => {
    // Taken once only. Later changes to the thread would otherwise overwrite the entries,
    // including cards and audio that exist only in this list.
    if (historyArrived && !historyTaken) takeHistory();
  }, [historyArrived, historyTaken]);

  // The greeting waits for the history, which would otherwise replace it.
  useEffect(() => {
    if (!historyTaken || !autoGreet) return;
    const timer = setTimeout(() => greet(), GREETING_DELAY_MS);
    return () => clearTimeout(timer);
  }, [historyTaken, autoGreet]);

  useEffect(() => {
    // The greeting is the one reply this hook plays by itself. Leaving the panel within the delay
    // clears the timer, so nothing starts after unmounting.
    if (!spokenGreeting) return;
    const timer = setTimeout(() => playGreeting(spokenGreeting), AUTOPLAY_DELAY_MS);
    return () => clearTimeout(timer);
  }, [spokenGreeting]);

  const pendingHistory = thread.failed ? "failed" : "loading";
  const ask = (text: string) => run(() => send(text));
  return {
    entries,
    past,
    busy,
    say,
    ask,
    history: historyTaken ? "shown" : pendingHistory,
    retry: thread.loadMessages,
  };
}
