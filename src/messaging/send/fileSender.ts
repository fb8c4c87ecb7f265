import type { ChatMessage } from "@/core/chat/messages";
import { carriesFile, fileOf, filesRestored, putOutgoingFile } from "./outgoingFiles";
import { putOutgoing, takeOutgoing } from "./outgoingMessages";
import type { SendingChat } from "./sendingChat";
import { describeFile, storeFile } from "./storeFile";

/** Sends the pictures and files of a chat side by side, so that a long upload holds nothing back. */
export function createFileSender(chat: SendingChat) {
  async function deliverFile(message: ChatMessage) {
    const send = chat.prepare(message);
    const file = fileOf(message.id);
    if (!send || !file) return;
    putOutgoing({ message, status: "sending" });
    const delivery = await chat.deliver(() => storeFile(send, message, file));
    if (delivery === "unsent" && fileOf(message.id)) putOutgoing({ message, status: "unsent" });
    else takeOutgoing(message.id);
  }

  return {
    async resume(): Promise<void> {
      await filesRestored;
      for (const { message } of chat.listed("unsent").filter(carriesFile)) void deliverFile(message);
    },

    async send(file: File, isPicture: boolean): Promise<void> {
      const message = { ...chat.newMessage(null), ...(await describeFile(file, isPicture)) };
      await deliverFile(putOutgoingFile(message, file));
    },
  };
}
