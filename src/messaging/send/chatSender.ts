import { onNetworkChange } from "@/platform/network";
import { createAnswerSeeker } from "./answerSeeker";
import { createFileSender } from "./fileSender";
import { forgetTaken, takeOutgoing } from "./outgoingMessages";
import { createSendingChat } from "./sendingChat";
import { createTextSender } from "./textSender";

/** Sends what its user writes in one chat, and has My AI answer it. */
function createChatSender(chatId: string, me: string) {
  const chat = createSendingChat(chatId, me);
  const answers = createAnswerSeeker(chat);
  const texts = createTextSender(chat, answers.resume);
  const files = createFileSender(chat);

  function sendWaiting(): void {
    forgetTaken();
    texts.resume();
    answers.resume();
    void files.resume();
  }

  /** Sends what is still waiting, such as after a reload or an outage. */
  function resume(): void {
    chat.noteReturn();
    sendWaiting();
  }

  return {
    thinking: chat.thinking,
    introduce: chat.introduce,
    attach: chat.attach,
    resume,

    /** Also sends again what was refused. */
    retry(): void {
      texts.forgetRefusals();
      resume();
    },

    /** Resolves once the text is stored or kept for later, or with false when it was refused. Never rejects. */
    send(text: string, burn: boolean): Promise<boolean> {
      const kept = texts.put(text, burn);
      sendWaiting();
      return kept;
    },

    sendFile: files.send,
    discard: takeOutgoing,
  };
}

type ChatSender = ReturnType<typeof createChatSender>;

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
