import { observable } from "@/core/async/observable";
import { serverNow, serverTime } from "@/core/async/serverClock";
import { currentUserId } from "@/core/auth/session";
import { type ChatMessage, sendDeadline } from "@/core/chat/messages";
import { readsChinese } from "@/core/language/text";
import { belongsTo, type OutgoingMessage, outgoingMessages } from "./outgoingMessages";
import type { Posting, Send } from "./sendContext";
import type { Delivery } from "./sendText";

/** What a message needs to reach its chat. */
export type Addressee = Pick<Posting, "conv" | "chatName" | "openChat">;

/** What the chat's screen lends to its texts. They go on with it after the screen has closed. */
export type SenderHost = Addressee &
  Pick<Send, "tasks" | "clearBefore" | "onStored" | "onGrown" | "onLeaveTask">;

/** What the senders of one chat's texts, files and answers share. */
export function createSendingChat(chatId: string, me: string) {
  const isOurs = belongsTo(chatId, me);
  const thinking = observable(false);
  /** The texts over which My AI is thinking. */
  const thoughts = new Set<string>();
  let addressee: Addressee | null = null;
  let host: SenderHost | null = null;
  let isShown = false;
  /** How often there was a reason to send again what waits, such as the end of an outage. */
  let returns = 0;

  function think(id: string, isThinking: boolean) {
    if (isThinking) thoughts.add(id);
    else thoughts.delete(id);
    thinking.set(thoughts.size > 0);
  }

  /** Whoever signs in next on this device must not send in this user's name. */
  const isSignedIn = async () => (await currentUserId()) === me;

  /** Null until the chat is known. */
  const prepare = ({ id, content, burn }: ChatMessage): Posting | null =>
    addressee && {
      ...addressee,
      // The user may leave the chat and come back during a long upload or answer.
      onStored: (row) => host?.onStored(row),
      id,
      me,
      text: content ?? "",
      burnMode: burn,
      deadline: sendDeadline(),
      language: readsChinese() ? "zh" : "en",
      isShown: () => isShown,
    };

  /** Later than all that waits, as a restart goes by this order: the clock may have been set back since. */
  function nextTime() {
    const waiting = outgoingMessages.get().filter(isOurs);
    return serverTime(
      Math.max(serverNow(), ...waiting.map(({ message }) => Date.parse(message.created_at) + 1)),
    );
  }

  return {
    thinking,
    think,
    isSignedIn,

    /** Lets messages go to a chat that has no screen. */
    introduce(known: Addressee): void {
      addressee ??= known;
    },

    /** Lends the screen's means until the returned function is called, and beyond. */
    attach(lent: SenderHost): () => void {
      addressee = host = lent;
      isShown = true;
      return () => {
        isShown = false;
      };
    },

    newMessage: (content: string | null): ChatMessage => ({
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
      created_at: nextTime(),
    }),

    listed: (status: OutgoingMessage["status"]) =>
      outgoingMessages.get().filter((outgoing) => isOurs(outgoing) && outgoing.status === status),

    prepare,

    /** Null until a screen has lent its means: My AI's answer depends on the task there, and may ask the user. */
    prepareAnswer(message: ChatMessage): Send | null {
      const posting = prepare(message);
      return (
        posting &&
        host && {
          ...posting,
          tasks: host.tasks,
          clearBefore: host.clearBefore,
          onGrown: (row) => host?.onGrown(row),
          onLeaveTask: host.onLeaveTask,
          setThinking: (isThinking) => think(message.id, isThinking),
        }
      );
    },

    noteReturn(): void {
      returns++;
    },

    /** Gives what tells whether there was such a reason since: what had set out before may be lost all the same. */
    watchReturns(): () => boolean {
      const before = returns;
      return () => returns > before;
    },

    async deliver(store: () => Promise<Delivery>): Promise<Delivery> {
      try {
        return (await isSignedIn()) ? await store() : "unsent";
      } catch (error) {
        console.error("[messaging/send] a message was not sent:", error);
        return "unsent";
      }
    },
  };
}

export type SendingChat = ReturnType<typeof createSendingChat>;
