import { delay } from "@/core/async/delay";
import { failureCode } from "@/core/backend/failureCode";
import type { ChatMessage } from "@/core/chat/messages";
import { inOneWindow } from "./inOneWindow";
import { isKnownAsTalk, isTaken, putOutgoing, takeOutgoing } from "./outgoingMessages";
import type { Send } from "./sendContext";
import type { SendingChat } from "./sendingChat";
import { reportNoAnswer, takeRequest } from "./sendText";
import { streamAIChatReply } from "./stream/streamAIChatReply";

const LONGEST_CLOSING_MS = 1000;

/** A stored text that My AI has yet to understand, or to talk about. */
type Unanswered = "unanswered" | "talk";

/**
 * Has My AI understand the stored texts of its chat one after the other. A request is carried out at once, while talk
 * waits for the answer to earlier talk.
 */
export function createAnswerSeeker(chat: SendingChat) {
  /** Resolves with false if My AI is out of reach. Then the text stays listed, for `resume`. */
  async function answer(prepared: Send, message: ChatMessage, status: Unanswered): Promise<boolean> {
    const { id } = message;
    if (isTaken(id)) {
      takeOutgoing(id);
      return true;
    }
    if (status === "unanswered" && isKnownAsTalk(id)) return moveOn(message, "talk");
    const cameBack = chat.watchReturns();

    let hasBegun = false;
    const send: Send = {
      ...prepared,
      // Taken with the first line of the answer: what a closing page cuts off after it is not begun again.
      onStored(row) {
        hasBegun = true;
        takeOutgoing(id);
        prepared.onStored(row);
      },
    };
    let failure: unknown;
    try {
      if (status === "talk") await streamAIChatReply(send);
      else if (!(await takeRequest(send))) return moveOn(message, "talk");
    } catch (error) {
      failure = error;
    }
    chat.think(id, false);
    // Whoever signed out meanwhile is answered once they are back.
    if (!hasBegun && !(await chat.isSignedIn())) return false;
    // As when a phone is put away right after the question.
    if (!hasBegun && failureCode(failure) === "NETWORK_ERROR") {
      if (!cameBack()) reportNoAnswer(prepared, failure, resume);
      return cameBack();
    }
    // A closing page first breaks off its requests, and leaves the text to the next one.
    if (!hasBegun) await delay(LONGEST_CLOSING_MS);
    takeOutgoing(id);
    if (failure) reportNoAnswer(send, failure, () => moveOn(message, status));
    return true;
  }

  /** Deals with the texts of one status, one after the other. */
  function inTurn(status: Unanswered) {
    let isBusy = false;
    return async () => {
      if (isBusy) return;
      isBusy = true;
      for (let next = chat.listed(status)[0]; next; next = chat.listed(status)[0]) {
        const { message } = next;
        const send = chat.prepareAnswer(message);
        if (!send || !(await chat.isSignedIn())) break;
        if (status === "talk") chat.think(message.id, true);
        if (!(await inOneWindow(`chat:answer:${message.id}`, () => answer(send, message, status)))) break;
      }
      for (const { message } of chat.listed(status)) chat.think(message.id, false);
      isBusy = false;
    };
  }
  const understandInTurn = inTurn("unanswered");
  const talkInTurn = inTurn("talk");

  function resume(): void {
    void understandInTurn();
    void talkInTurn();
  }

  function moveOn(message: ChatMessage, status: Unanswered): true {
    putOutgoing({ message, status });
    resume();
    return true;
  }

  return { resume };
}
