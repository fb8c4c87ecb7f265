/*
 * Defines the query for one thread's messages and the status that each message carries on the
 * client. Rows from the server count as sent and are merged into the messages already cached, so
 * another read adds or updates messages but removes none.
 */
import { queryOptions } from "@tanstack/react-query";
import type { Row } from "@/core/backend/client";
import { readMessagePage } from "./api";
import { mergeMessages } from "./ordering";

export type StoredMessage = Row<"conversation_messages">;
export type ThreadMessage = StoredMessage & { status: "sending" | "sent" | "failed" };

export const sent = (row: StoredMessage): ThreadMessage => ({ ...row, status: "sent" });

export const threadMessagesQuery = (threadId: string | null) =>
  queryOptions({
    queryKey: ["conversation_messages", threadId],
    async queryFn({ client, queryKey }) {
      const rows = threadId ? await readMessagePage(threadId) : [];
      // What is listed stays, above all a failed message that waits for its retry.
      const listed = client.getQueryData<ThreadMessage[]>(queryKey) ?? [];
      // The page comes newest first, so it is reversed to keep rows with equal times in order. The
      // rows follow the listed messages because the later copy of an id wins.
      return mergeMessages([...listed, ...rows.reverse().map(sent)]);
    },
    enabled: threadId !== null,
    staleTime: 10_000,
    gcTime: 10 * 60_000,
    refetchOnMount: "always",
  });
