/*
 * Lists a message as sending, stores its file under a lock named after it, then takes it off the
 * list or marks it unsent. The file itself is held by outgoingFiles, and without it a delivery
 * ends before it starts.
 */
import type { ChatMessage } from "@/core/chat/messages";
import { noteArrival } from "@/studio/attachments/arrivingFiles";
import { inOneWindow } from "./inOneWindow";
import { carriesFile, fileOf, filesRestored, putOutgoingFile } from "./outgoingFiles";
import { isTaken, putOutgoing, takeOutgoing } from "./outgoingMessages";
import type { SendingChat } from "./sendingChat";
import { describeFile, storeFile } from "./storeFile";

/** Sends the pictures and files of a chat side by side, so that a long upload holds nothing back. */
export function createFileSender(chat: SendingChat) {
  /** What is asked of My AI next may be about the file. */
  const deliverFile = (message: ChatMessage) => noteArrival(message.conversation_id, deliver(message));

  async function deliver(message: ChatMessage) {
    const { id } = message;
    const send = chat.prepare(message);
    const file = fileOf(id);
    if (!send || !file) return;
    putOutgoing({ message, status: "sending" });
    const cameBack = chat.watchReturns();
    await inOneWindow(`chat:file:${id}`, async () => {
      // Checked inside the lock, as another window may have stored the file while this one waited.
      const delivery = isTaken(id) ? "stored" : await chat.deliver(() => storeFile(send, message, file));
      if (delivery !== "unsent" || !fileOf(id)) return takeOutgoing(id);
      putOutgoing({ message, status: "unsent" });
      // Not awaited: the new delivery needs the lock that this callback still holds, and waiting
      // for it here would never end.
      if (cameBack()) void deliverFile(message);
    });
  }

  return {
    async resume(): Promise<void> {
      // Until then fileOf finds nothing for the messages of an earlier page, and deliver would
      // return at once.
      await filesRestored;
      for (const { message } of chat.listed("unsent").filter(carriesFile)) void deliverFile(message);
    },

    async send(file: File, isPicture: boolean, burn: boolean): Promise<void> {
      const message = { ...chat.newMessage(null), burn, ...(await describeFile(file, isPicture)) };
      await deliverFile(putOutgoingFile(message, file));
    },
  };
}
