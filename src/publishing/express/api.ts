import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import type { InputOf } from "@/core/backend/serverFunctions";
import type { ExpressRequest } from "./expressIntents";

interface GiftVideoOrder extends ExpressRequest {
  userId: string;
  conversationId: string;
  ackMessageId?: string;
}

/** Stores the job and starts it without waiting. The backend fails a job that never starts, with a retry card. */
export async function queueGiftVideo({
  userId,
  conversationId,
  ackMessageId,
  intent,
  answers,
}: GiftVideoOrder) {
  const job = await supabase
    .from("async_tasks")
    .insert({
      user_id: userId,
      conversation_id: conversationId,
      task_type: "video_generation",
      status: "pending",
      estimated_duration_sec: 60,
      request_payload: { intent, answers },
      ack_message_id: ackMessageId,
    })
    .select("id")
    .single();
  if (job.data) void callApi("kling-generate", { task_id: job.data.id });
  return job;
}

type ExpressMemory = Pick<InputOf<"write-express-memory">, "intent" | "answers">;

export const writeExpressMemory = (userId: string, { intent, answers }: ExpressMemory) =>
  callApi("write-express-memory", { user_id: userId, intent, answers, stage: "emotional" });
