import { delay } from "@/core/async/delay";
import { observable } from "@/core/async/observable";
import { currentUserId } from "@/core/auth/session";
import { type ChatMessage, sendDeadline } from "@/core/chat/messages";
import { readsChinese } from "@/core/language/text";
import { onNetworkChange } from "@/platform/network";
import { checkCompliance } from "./api";
import { carriesFile, fileOf, filesRestored, putOutgoingFile } from "./outgoingFiles";
import {
  belongsTo,
  forgetTaken,
  isKnownAsTalk,
  isTaken,
  type OutgoingMessage,
  outgoingMessages,
  putOutgoing,
  takeOutgoing,
} from "./outgoingMessages";
import type { Send } from "./sendContext";
import { type Delivery, reportNoAnswer, storeText, takeRequest } from "./sendText";
import { describeFile, storeFile } from "./storeFile";
import { streamAIChatReply } from "./stream/streamAIChatReply";

/** What the chat's screen lends to its texts. They go on with it after the screen has closed. */
export type SenderHost = Pick<
  Send,
  "conv" | "chatName" | "tasks" | "onStored" | "onGrown" | "onLeaveTask" | "openChat"
>;

const LONGEST_CLOSING_MS = 1000;

/** Another window waits for its turn, and gets it at the latest when this one closes. */
const inOneWindow = (id: string, work: () => Promise<void>) =>
  "locks" in navigator ? navigator.locks.request(`chat:answer:${id}`, work) : work();

/**
 * Sends the texts of one chat: each is stored once and in its turn, however fast they come, and My AI understands one
 * after the other. A request is carried out at once, while talk waits for the answer to earlier talk. What cannot be
 * stored stays in `outgoingMessages` with all that follows it. Pictures and files go side by side, so that a long upload
 * holds no text back.
 */
function createChatSender(chatId: string, me: string) {
  const thinking = observable(false);
  const isOurs = belongsTo(chatId, me);
  const checks = new Map<string, ReturnType<typeof checkCompliance>>();
  /** Whoever sent a text takes it back when it is refused. Nobody does after a restart. */
  const senders = new Map<string, (kept: boolean) => void>();
  /** What was refused after a restart. Its user decides whether it is tried again. */
  const refused = new Set<string>();
  let host: SenderHost | null = null;
  let isShown = false;
  let storing = false;
  /** The texts over which My AI is thinking. */
  const thoughts = new Set<string>();

  /** Whoever signs in next on this device must not send in this user's name. */
  const isSignedIn = async () => (await currentUserId()) === me;

  const ours = (status: OutgoingMessage["status"]) =>
    outgoingMessages.get().filter((outgoing) => isOurs(outgoing) && outgoing.status === status);
  const texts = (status: OutgoingMessage["status"]) =>
    ours(status).filter((outgoing) => !carriesFile(outgoing));

  const prepare = (lent: SenderHost, { id, content, burn }: ChatMessage): Send => ({
    ...lent,
    // The user may leave the chat and come back during a long upload or answer.
    onStored: (row) => host?.onStored(row),
    onGrown: (row) => host?.onGrown(row),
    id,
    me,
    text: content ?? "",
    burnMode: burn,
    deadline: sendDeadline(),
    language: readsChinese() ? "zh" : "en",
    isShown: () => isShown,
    setThinking: (isThinking) => think(id, isThinking),
  });

  function think(id: string, isThinking: boolean) {
    if (isThinking) thoughts.add(id);
    else thoughts.delete(id);
    thinking.set(thoughts.size > 0);
  }

  function settle(id: string, kept: boolean) {
    checks.delete(id);
    senders.get(id)?.(kept);
    senders.delete(id);
  }

  function hold(message: ChatMessage) {
    putOutgoing({ message, status: "unsent" });
    settle(message.id, true);
  }

  async function deliver(store: () => Promise<Delivery>): Promise<Delivery> {
    try {
      return (await isSignedIn()) ? await store() : "unsent";
    } catch (error) {
      console.error("[messaging/send] a message was not sent:", error);
      return "unsent";
    }
  }

  async function storeInTurn() {
    if (storing) return;
    storing = true;
    for (let next = texts("sending")[0]; next && host; next = texts("sending")[0]) {
      const [lent, { message }] = [host, next];
      const delivery = await deliver(() => storeText(prepare(lent, message), checks.get(message.id)));
      if (delivery === "unsent") {
        // What follows must not overtake it.
        for (const waiting of texts("sending")) hold(waiting.message);
      } else if (delivery === "refused" && !senders.has(message.id)) {
        refused.add(message.id);
        hold(message);
      } else {
        const isForMyAI = delivery === "stored" && lent.conv.kind === "my_ai";
        if (isForMyAI) putOutgoing({ message, status: "unanswered" });
        else takeOutgoing(message.id);
        settle(message.id, delivery === "stored");
        if (isForMyAI) void understandInTurn();
      }
    }
    storing = false;
  }

  async function deliverFile(message: ChatMessage) {
    const file = fileOf(message.id);
    if (!host || !file) return;
    putOutgoing({ message, status: "sending" });
    const send = prepare(host, message);
    const delivery = await deliver(() => storeFile(send, message, file));
    if (delivery === "unsent" && fileOf(message.id)) putOutgoing({ message, status: "unsent" });
    else takeOutgoing(message.id);
  }

  async function resumeFiles() {
    await filesRestored;
    for (const { message } of ours("unsent").filter(carriesFile)) void deliverFile(message);
  }

  async function answer(lent: SenderHost, { message, status }: OutgoingMessage) {
    const { id } = message;
    if (isTaken(id)) return void takeOutgoing(id);
    if (status === "unanswered" && isKnownAsTalk(id)) return moveOn(message, "talk");

    let hasBegun = false;
    const send: Send = {
      ...prepare(lent, message),
      // Taken with the first line of the answer: what a closing page cuts off after it is not begun again.
      onStored(row) {
        hasBegun = true;
        takeOutgoing(id);
        host?.onStored(row);
      },
    };
    let failure: unknown;
    try {
      if (status === "talk") await streamAIChatReply(send);
      else if (!(await takeRequest(send))) return moveOn(message, "talk");
    } catch (error) {
      failure = error;
    }
    think(id, false);
    // Whoever signed out meanwhile is answered once they are back.
    if (!hasBegun && !(await isSignedIn())) return;
    // A closing page first breaks off its requests, and leaves the text to the next one.
    if (!hasBegun) await delay(LONGEST_CLOSING_MS);
    takeOutgoing(id);
    if (failure) reportNoAnswer(send, failure, () => moveOn(message, status));
  }

  function moveOn(message: ChatMessage, status: OutgoingMessage["status"]) {
    putOutgoing({ message, status });
    void understandInTurn();
    void talkInTurn();
  }

  /** Deals with the texts of one status, one after the other. */
  function inTurn(status: "unanswered" | "talk") {
    let isBusy = false;
    return async () => {
      if (isBusy) return;
      isBusy = true;
      for (let next = texts(status)[0]; next && host && (await isSignedIn()); next = texts(status)[0]) {
        const [lent, outgoing] = [host, next];
        if (status === "talk") think(outgoing.message.id, true);
        await inOneWindow(outgoing.message.id, () => answer(lent, outgoing));
      }
      for (const { message } of texts(status)) think(message.id, false);
      isBusy = false;
    };
  }
  const understandInTurn = inTurn("unanswered");
  const talkInTurn = inTurn("talk");

  /** Sends what is still waiting, such as after a reload or an outage. */
  function resume() {
    forgetTaken();
    for (const { message } of texts("unsent"))
      if (!refused.has(message.id)) putOutgoing({ message, status: "sending" });
    void storeInTurn();
    void understandInTurn();
    void talkInTurn();
    void resumeFiles();
  }

  const newMessage = (content: string | null): ChatMessage => ({
    id: crypto.randomUUID(),
    conversation_id: chatId,
    sender_id: me,
    content_type: "text",
    content,
    media_url: null,
    metadata: null,
    burn: false,
    burn_at: null,
    burn_ttl_seconds: null,
    deleted_at: null,
    created_at: new Date().toISOString(),
  });

  return {
    thinking,
    resume,

    /** Also sends again what was refused. */
    retry(): void {
      refused.clear();
      resume();
    },

    /** Lends the screen's means until the returned function is called, and beyond. */
    attach(lent: SenderHost): () => void {
      host = lent;
      isShown = true;
      return () => {
        isShown = false;
      };
    },

    /** Resolves once the text is stored or kept for later, or with false when it was refused. Never rejects. */
    send(text: string, burn: boolean): Promise<boolean> {
      const message = { ...newMessage(text), burn };
      // The checks of several texts run side by side, and only the storing keeps their order.
      if (host && host.conv.kind !== "my_ai") checks.set(message.id, checkCompliance(prepare(host, message)));
      putOutgoing({ message, status: "sending" });
      const kept = new Promise<boolean>((resolve) => senders.set(message.id, resolve));
      resume();
      return kept;
    },

    async sendFile(file: File, isPicture: boolean): Promise<void> {
      const message = { ...newMessage(null), ...(await describeFile(file, isPicture)) };
      await deliverFile(putOutgoingFile(message, file));
    },

    discard: takeOutgoing,
  };
}

export type ChatSender = ReturnType<typeof createChatSender>;

const chatSenders = new Map<string, ChatSender>();

/** What failed without a network goes once it is back, also from chats that have been left. */
function resumeAll(): void {
  for (const { resume } of chatSenders.values()) resume();
}
if (globalThis.window) onNetworkChange((online) => online && resumeAll());

/** A chat has one for as long as the app runs, whichever screens come and go. */
export function senderOf(chatId: string, me: string): ChatSender {
  const key = `${me}:${chatId}`;
  const sender = chatSenders.get(key) ?? createChatSender(chatId, me);
  chatSenders.set(key, sender);
  return sender;
}
