import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { defineDeed } from "@/core/deeds/defineDeed";

const draftSchema = z.object({
  id: z.string(),
  recipient: z.string(),
  option_agree: z.string(),
  option_decline: z.string(),
  option_hold: z.string(),
});

type Draft = z.infer<typeof draftSchema>;
type Direction = "agree" | "decline" | "hold" | "custom";

export const threadQuery = (userId: string | null, id: string) =>
  queryOptions({
    queryKey: ["letterloom", "thread", userId, id],
    queryFn: () =>
      userId && z.guid().safeParse(id).success
        ? unwrap(supabase.from("email_threads").select().eq("id", id).maybeSingle())
        : null,
    gcTime: 0,
  });

/** As it is now, unless it cannot be read: the delegate may have answered since the page was opened. */
export const refreshThread = (thread: Row<"email_threads">) =>
  queryClient.fetchQuery({ ...threadQuery(thread.user_id, thread.id), staleTime: 0 }).catch(() => thread);

export const markThreadRead = (id: string) =>
  unwrap(
    supabase.from("email_messages").update({ is_unread: false }).eq("thread_id", id).eq("is_unread", true),
  );

/** The backend stores the summary and the priority with the thread. */
export const summarizeThread = (thread_id: string) =>
  unwrap(callApi("gmail-ai-assist", { thread_id, mode: "summary" }));

export async function draftReplies(thread_id: string) {
  const schema = z.object({ draft: draftSchema });
  return (await unwrap(callApi("gmail-ai-assist", { thread_id, mode: "draft" }, { schema }))).draft;
}

/** An answer in the making: the drafts, and what the user has made of them. */
export interface Reply {
  draft: Draft;
  direction: Direction;
  text: string;
}

export const mailReply = defineDeed("mail-reply", (threadId: string) => ({
  subject: threadId,
  act: ({ draft, direction, text }: Reply, idempotency_key) =>
    unwrap(
      callApi("gmail-send-reply", {
        draft_id: draft.id,
        final_content: text,
        selected_option: direction,
        idempotency_key,
      }),
    ),
  follow: () => reloadQueries(["letterloom"]),
}));
