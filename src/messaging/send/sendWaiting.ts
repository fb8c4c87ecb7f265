import { readListedChats } from "../list/api";
import { senderOf } from "./chatSender";
import { outgoingMessages } from "./outgoingMessages";

/** Sends what waits for any chat that the user still has. Throws when the backend cannot be reached. */
export async function sendWaiting(me: string, openChat: (chatId: string) => void): Promise<void> {
  const waiting = outgoingMessages
    .get()
    .filter(({ message, status }) => status === "unsent" && message.sender_id === me);
  const chatIds = new Set(waiting.map(({ message }) => message.conversation_id));
  for (const chat of await readListedChats([...chatIds])) {
    const sender = senderOf(chat.id, me);
    sender.introduce({ conv: chat, chatName: chat.title, openChat: () => openChat(chat.id) });
    sender.resume();
  }
}
