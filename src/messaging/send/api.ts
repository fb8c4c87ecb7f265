import * as z from "zod/mini";
import { deviceClock } from "@/assistant/voiceChat/deviceClock";
import { serverNow, serverTime } from "@/core/async/serverClock";
import { withTimeout } from "@/core/async/withTimeout";
import type { ApiResult } from "@/core/backend/apiResult";
import { callApi, fetchFunction } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { BURN_TTL_SECONDS } from "@/core/chat/conventions";
import { type TaskDraft, taskDraftSchema } from "@/studio/tasks/chatTask";
import { LONGEST_WRITING_MS } from "../chat/list/writtenPost";
import type { Posting, Send } from "./sendContext";

/** Leaves a message half of its time to be stored, or a check that never answers would hold back every text. */
const CHECK_PATIENCE_MS = 7000;

export function checkCompliance({ text, conv, language, deadline }: Posting) {
  const check = callApi(
    "compliance-check",
    {
      text,
      conversation_id: conv.id,
      entry_point: conv.type === "group" ? "group_chat" : "direct_chat",
      language,
    },
    { signal: deadline },
  );
  return withTimeout(check, CHECK_PATIENCE_MS, { data: null });
}

/** The chat's newest messages first, for a step to narrow down. By default none that the user has cleared. */
export function newestMessages(
  { conv, clearBefore }: Send,
  limit: number,
  after = clearBefore() ?? "-infinity",
) {
  return supabase
    .from("chat_messages")
    .select("content, content_type, created_at, writes:metadata->>writes")
    .eq("conversation_id", conv.id)
    .gt("created_at", after)
    .order("created_at", { ascending: false })
    .limit(limit);
}

export function readLastAssistantLine(send: Send) {
  return newestMessages(send, 1).eq("content_type", "ai").maybeSingle();
}

/** The kind of post that My AI has asked about, if nothing else was asked for since. */
export async function readPostBegun(send: Send): Promise<string | null | undefined> {
  const since = serverTime(serverNow() - LONGEST_WRITING_MS);
  const rows = newestMessages(send, 1)
    .gt("created_at", since)
    .or("content_type.eq.intent,metadata->>writes.not.is.null");
  return (await unwrap(rows.maybeSingle()))?.writes;
}

/** What was going on in the chat no longer takes the texts once its user has spoken of dying. */
export async function hasTurnedToCrisis(send: Send, since: string): Promise<boolean> {
  const rows = newestMessages(send, 1, since).eq("metadata->>crisis_triggered", "true");
  return (await unwrap(rows)).length > 0;
}

const videoTaskDispatchReply = z.object({
  reply_to_user: z.nullish(z.string()),
  draft_data_updates: z.nullish(taskDraftSchema),
  next_phase: z.nullish(z.string()),
  task_mismatch: z.nullish(z.boolean()),
  other_request: z.nullish(z.boolean()),
  leaves_task: z.nullish(z.boolean()),
  inline_actions: z.nullish(z.array(z.json())),
});

type VideoTaskDispatchReply = z.infer<typeof videoTaskDispatchReply>;

export function dispatchVideoTask(
  { text, conv }: Send,
  phase: string,
  draft: TaskDraft,
): Promise<ApiResult<VideoTaskDispatchReply>> {
  return callApi(
    "myai-dispatch",
    {
      message: text,
      sessionId: conv.id,
      entryPoint: "myai_chat_video_task",
      mode: "video_task",
      taskContext: { status_phase: phase, draft_data: draft },
    },
    { schema: videoTaskDispatchReply },
  );
}

/** The user's row is there already. The service stores the assistant's. */
export function requestReplyStream({ id, text, conv, burnMode, language }: Send) {
  return fetchFunction("ai-chat", {
    body: {
      persona_key: "myai",
      message: text,
      message_id: id,
      conversation_id: conv.id,
      burn: burnMode,
      burn_ttl_seconds: BURN_TTL_SECONDS,
      language,
      skip_persist_user: true,
      stream: true,
      ...deviceClock(),
    },
  });
}
