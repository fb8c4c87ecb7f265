import { queryOptions } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { COUNT_ONLY, countOf } from "@/core/backend/rows";
import { formatDate } from "@/core/format/dates";

export const LISTED_THREADS = 50;
const WORK_POLL_MS = 3000;
/** While the work on a mail rests, because the language model fails. */
const REST_POLL_MS = 60_000;

export type Inbox = Awaited<ReturnType<typeof readInbox>>;

async function readInbox(userId: string) {
  // Before the threads: what is finished between the two reads would stand there without its summary, and not be read again.
  const [next] = await unwrap(
    supabase.from("email_work").select("failures").eq("user_id", userId).order("failures").limit(1),
  );
  const [threads, unread, auto] = await Promise.all([
    unwrap(
      supabase
        .from("email_threads")
        .select("id, subject, ai_summary, ai_priority, answered_by, sender_role, last_message_at")
        .eq("user_id", userId)
        .order("last_message_at", { ascending: false })
        .limit(LISTED_THREADS),
    ),
    countOf(
      supabase.from("email_messages").select("id", COUNT_ONLY).eq("user_id", userId).eq("is_unread", true),
    ),
    countOf(
      supabase
        .from("email_threads")
        .select("id", COUNT_ONLY)
        .eq("user_id", userId)
        .isDistinct("answered_by", "postponed")
        .or("ai_priority.eq.low,and(answered_by.eq.delegate,ai_priority.in.(informational,medium))"),
    ),
  ]);
  return { threads, unread, auto, workPollMs: next && (next.failures > 0 ? REST_POLL_MS : WORK_POLL_MS) };
}

/** Reads again while mail is coming in or being summarised. */
export const inboxQuery = (userId: string, isPulling: boolean) =>
  queryOptions({
    queryKey: ["letterloom", "inbox", userId],
    queryFn: () => readInbox(userId),
    staleTime: 0,
    refetchInterval: ({ state }) => (isPulling ? WORK_POLL_MS : (state.data?.workPollMs ?? false)),
  });

/** Also tells where the user is, for their active hours. */
export const pollInbox = () =>
  unwrap(callApi("gmail-poll-inbox", { time_zone: Intl.DateTimeFormat().resolvedOptions().timeZone }));

/** Stores a made-up mail, and has the push rules decide on it. */
export async function simulateInboundEmail(user_id: string, ai_summary: string) {
  const now = Date.now();
  const mail = {
    user_id,
    gmail_thread_id: `sim_${now}`,
    subject: `[TEST] Maya 谈周三午餐 ${formatDate(now, "time")}`,
  };
  const { id: thread_id } = await unwrap(
    supabase
      .from("email_threads")
      .insert({
        ...mail,
        participants: ["maya@example.com"],
        sender_role: "personal",
        zone: "privacy",
        ai_priority: "need_action",
        ai_summary,
        ai_intent: "schedule_meeting",
      })
      .select("id")
      .single(),
  );
  await unwrap(
    supabase.from("email_messages").insert({
      ...mail,
      thread_id,
      gmail_message_id: `sim_msg_${now}`,
      from_addr: "Maya <maya@example.com>",
      snippet: "Hey, lunch Wed at noon?",
    }),
  );
  return unwrap(callApi("gmail-traffic-control", { thread_id }));
}
