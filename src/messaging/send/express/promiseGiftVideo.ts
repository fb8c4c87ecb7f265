/*
 * Sends the acknowledgement before queueing, because the queued job carries that message's id.
 * Both a finished flow and a repeated one end here.
 */
import { toast } from "sonner";
import type { Text } from "@/core/language/text";
import { queueGiftVideo } from "@/publishing/express/api";
import type { ExpressRequest } from "@/publishing/express/expressIntents";
import { reply, type Send } from "../sendContext";
import { texts } from "../texts";

/** Says that the video is being made, and queues it. */
export async function promiseGiftVideo(send: Send, request: ExpressRequest, acknowledgement: Text) {
  const { data: ack } = await reply(send, acknowledgement);
  const { error } = await queueGiftVideo({
    ...request,
    userId: send.me,
    conversationId: send.conv.id,
    ackMessageId: ack?.id,
  });
  // The caller is not told of a failure: the acknowledgement stays in the chat, and a toast tells
  // the user.
  if (!error) return;
  console.error("[messaging/send] the gift video was not queued:", error);
  toast.error(texts.videoNotQueued[send.language], { description: texts.howToRegenerate[send.language] });
}
