import type { ChatMessage } from "@/core/chat/messages";
import { checkCompliance } from "./api";
import { carriesFile } from "./outgoingFiles";
import { isTaken, type OutgoingMessage, putOutgoing, takeOutgoing } from "./outgoingMessages";
import type { SendingChat } from "./sendingChat";
import { storeText } from "./sendText";

/**
 * Stores each text of a chat once and in its turn, however fast they come. What cannot be stored stays in
 * `outgoingMessages` with all that follows it. One for My AI is then marked as "unanswered".
 */
export function createTextSender(chat: SendingChat, onUnanswered: () => void) {
  const checks = new Map<string, ReturnType<typeof checkCompliance>>();
  /** Whoever sent a text takes it back when it is refused. Nobody does after a restart. */
  const senders = new Map<string, (kept: boolean) => void>();
  let storing = false;

  const texts = (status: OutgoingMessage["status"]) =>
    chat.listed(status).filter((outgoing) => !carriesFile(outgoing));

  function settle(id: string, kept: boolean) {
    checks.delete(id);
    senders.get(id)?.(kept);
    senders.delete(id);
  }

  function hold(message: ChatMessage, status: "unsent" | "refused") {
    putOutgoing({ message, status });
    settle(message.id, true);
  }

  async function storeInTurn() {
    if (storing) return;
    storing = true;
    for (let next = texts("sending")[0]; next; next = texts("sending")[0]) {
      const { message } = next;
      const send = chat.prepare(message);
      if (!send) break;
      const cameBack = chat.watchReturns();
      const delivery = isTaken(message.id)
        ? "stored"
        : await chat.deliver(() => storeText(send, checks.get(message.id)));
      if (delivery === "unsent" && cameBack()) {
        // A check that was lost as well would let its text through.
        checks.clear();
        continue;
      }
      if (delivery === "unsent") {
        // What follows must not overtake it.
        for (const waiting of texts("sending")) hold(waiting.message, "unsent");
      } else if (delivery === "refused" && !senders.has(message.id)) {
        hold(message, "refused");
      } else {
        const isForMyAI = delivery === "stored" && send.conv.kind === "my_ai";
        if (isForMyAI) putOutgoing({ message, status: "unanswered" });
        else takeOutgoing(message.id);
        settle(message.id, delivery === "stored");
        if (isForMyAI) onUnanswered();
      }
    }
    storing = false;
  }

  return {
    resume(): void {
      for (const { message } of texts("unsent")) putOutgoing({ message, status: "sending" });
      void storeInTurn();
    },

    /** Lets `resume` try again what was refused. */
    forgetRefusals(): void {
      for (const { message } of texts("refused")) putOutgoing({ message, status: "unsent" });
    },

    /** Lists a text for `resume`. Resolves once it is stored or kept for later, or with false when it was refused. */
    put(text: string, burn: boolean): Promise<boolean> {
      const message = { ...chat.newMessage(text), burn };
      const send = chat.prepare(message);
      // The checks of several texts run side by side, and only the storing keeps their order.
      if (send && send.conv.kind !== "my_ai") checks.set(message.id, checkCompliance(send));
      putOutgoing({ message, status: "sending" });
      return new Promise((resolve) => senders.set(message.id, resolve));
    },
  };
}
