import { toast } from "sonner";
import { coalesce } from "@/core/async/coalesce";
import { explainFailure } from "@/core/backend/explainFailure";
import { BackendError } from "@/core/backend/outcome";
import type { ChatMessage } from "@/core/chat/messages";
import { requestReplyStream } from "../api";
import { reply, type Send } from "../sendContext";
import { texts } from "../texts";
import { readReplyStream } from "./readReplyStream";

const DRAW_INTERVAL_MS = 120;

function refusalText({ language }: Send, status: number | undefined, error: unknown): string {
  if (status === 429) return texts.rateLimited[language];
  if (status === 402) return texts.noCredits[language];
  return explainFailure(error);
}

/**
 * Free conversation: the answer is drawn as it arrives. The service stores it, so that it is completed for
 * every screen that shows the chat, also when this one has closed or lost its connection.
 */
export async function streamAIChatReply(send: Send): Promise<true> {
  const { data: response, error, status } = await requestReplyStream(send);
  if (error && !status) throw new BackendError(error);
  if (!response?.body) {
    await reply(send, texts.cannotReply);
    toast.error(refusalText(send, status, error));
    return true;
  }

  let answer: ChatMessage | undefined;
  let isReplaced = false;
  const draw = async () => answer && send.onGrown(answer);
  const drawing = coalesce(draw, DRAW_INTERVAL_MS);
  try {
    for await (const event of readReplyStream(response.body)) {
      if (event.type === "row") {
        answer = event.row;
        send.onStored(answer);
        send.setThinking(false);
      } else if (answer && !isReplaced) {
        isReplaced = event.type === "replacement";
        answer = { ...answer, content: isReplaced ? event.text : answer.content + event.text };
        drawing.request();
      }
    }
  } catch (interruption) {
    if (!answer) throw interruption;
    toast(texts.replyInterrupted[send.language], { description: texts.restFollows[send.language] });
  } finally {
    drawing.cancel();
  }
  if (answer) void draw();
  else await reply(send, texts.notCaught);
  return true;
}
