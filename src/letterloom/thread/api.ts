import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { refusal, unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { defineDeed } from "@/core/deeds/defineDeed";
import { bareAddress } from "../../../supabase/functions/_shared/catalogues/bareAddress";

const answerer = z.enum(["owner", "delegate", "postponed"]);

const draftSchema = z.object({
  id: z.string(),
  recipient: z.string(),
  answered_by: z.nullable(answerer),
  /** The mail that it answers. A text that was kept before an update does not tell. */
  mail: z.optional(z.object({ id: z.string(), snippet: z.string() })),
  option_agree: z.string(),
  option_decline: z.string(),
  option_hold: z.string(),
});

export const threadQuery = (userId: string | null, id: string) =>
  queryOptions({
    queryKey: ["letterloom", "thread", userId, id],
    queryFn: () =>
      userId && z.guid().safeParse(id).success
        ? unwrap(supabase.from("email_threads").select().eq("id", id).maybeSingle())
        : null,
    gcTime: 0,
  });

export async function markThreadRead(id: string) {
  await unwrap(
    supabase.from("email_messages").update({ is_unread: false }).eq("thread_id", id).eq("is_unread", true),
  );
  await reloadQueries(["letterloom", "inbox"]);
}

/** Who wrote the thread's newest mail that came in, as its header says. */
async function readSender(thread_id: string) {
  const mail = await unwrap(
    supabase
      .from("email_messages")
      .select("from_addr")
      .eq("thread_id", thread_id)
      .eq("is_outgoing", false)
      .order("received_at", { ascending: false })
      .limit(1)
      .maybeSingle(),
  );
  return mail?.from_addr ?? null;
}

export const senderQuery = (threadId: string) =>
  queryOptions({
    queryKey: ["letterloom", "sender", threadId],
    queryFn: () => readSender(threadId),
    gcTime: 0,
  });

export async function findSender(threadId: string) {
  const sender = await readSender(threadId);
  const address = sender && bareAddress(sender);
  if (!address) throw refusal("no_recipient");
  return address;
}

/** The backend stores the summary and the priority with the thread. */
export const summarizeThread = (thread_id: string) =>
  unwrap(callApi("gmail-ai-assist", { thread_id, mode: "summary" }));

export async function draftReplies(thread_id: string) {
  const schema = z.object({ draft: draftSchema });
  return (await unwrap(callApi("gmail-ai-assist", { thread_id, mode: "draft" }, { schema }))).draft;
}

/** An answer in the making: the drafts, and what the user has made of them. */
export const replySchema = z.object({
  draft: draftSchema,
  direction: z.enum(["agree", "decline", "hold", "custom"]),
  text: z.string(),
});

export type Reply = z.infer<typeof replySchema>;

const answeredMeanwhile = z.object({ details: z.object({ answered_by: answerer }) });

/** Who has answered the mail since the draft, if an answer was refused for that. */
export const answererSince = (refusal: unknown) =>
  answeredMeanwhile.safeParse(refusal).data?.details.answered_by;

export const mailReply = defineDeed("mail-reply", (threadId: string) => ({
  subject: threadId,
  act: ({ draft, direction, text }: Reply, idempotency_key) =>
    unwrap(
      callApi("gmail-send-reply", {
        draft_id: draft.id,
        final_content: text,
        selected_option: direction,
        answered_by: draft.answered_by,
        idempotency_key,
      }),
    ),
  follow: () => reloadQueries(["letterloom"]),
}));
