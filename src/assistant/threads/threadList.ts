/*
 * Keeps the list of threads in the query cache, with a copy on the device for each user. The query
 * starts from that copy, reads the server within a time limit, sorts the rows and saves them
 * again. Local edits take the same path through sorting and saving, so both places hold the same
 * order.
 */
import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { withTimeout } from "@/core/async/withTimeout";
import { queryClient } from "@/core/backend/queryClient";
import { readLocalCache, writeLocalCache } from "@/core/cache/localCache";
import { listThreads, type ThreadChange } from "./api";
import { sortThreads } from "./ordering";

const CACHE_NAME = "conversations";
const READ_TIMEOUT_MS = 4000;

const threadSchema = z.object({
  id: z.string(),
  type: z.string(),
  title: z.string(),
  color: z.nullable(z.string()),
  contestant_id: z.nullable(z.string()),
  last_message: z.nullable(z.string()),
  last_message_at: z.string(),
  unread_count: z.number(),
});

type Thread = z.infer<typeof threadSchema>;

function cachedThreads(userId: string | undefined): Thread[] | undefined {
  // A missing user or copy becomes `undefined`, which lets the query start without data. A saved
  // empty list is truthy and is kept.
  return (userId && readLocalCache(CACHE_NAME, userId, z.array(threadSchema))) || undefined;
}

async function fetchConversationsWithTimeout(userId: string): Promise<Thread[]> {
  // Running out of time yields null, which is thrown as an error below; returning an empty list
  // instead would replace the threads already shown. A user without threads gets an empty array,
  // which passes the check.
  const rows = await withTimeout(listThreads(userId), READ_TIMEOUT_MS, null);
  if (!rows) throw new Error("The threads were not read in time");
  const threads = sortThreads(rows);
  writeLocalCache(CACHE_NAME, userId, threads);
  return threads;
}

/** A slow or failed read leaves the list, and its copy on the device, as they were. */
export const threadListQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: ["conversations", userId ?? "guest"],
    queryFn: () => (userId ? fetchConversationsWithTimeout(userId) : []),
    // The time of 0 on the next line marks the device's copy as stale, so it is shown at once and
    // a fresh read still follows.
    initialData: () => cachedThreads(userId),
    initialDataUpdatedAt: 0,
    staleTime: 30_000,
    gcTime: 5 * 60_000,
    refetchOnMount: "always",
  });

/** Changes the list on the device; nothing while it has not been read. */
export function editThreadList(userId: string | undefined, edit: (threads: Thread[]) => Thread[]) {
  // For a list not yet read the updater returns `undefined`, which makes `setQueryData` change
  // nothing and skips the save below. Sorting runs again because an edit to `last_message_at` can
  // move a thread.
  const edited = queryClient.setQueryData(
    threadListQuery(userId).queryKey,
    (threads) => threads && sortThreads(edit(threads)),
  );
  if (userId && edited) writeLocalCache(CACHE_NAME, userId, edited);
}

export function editListedThread(userId: string | undefined, threadId: string, change: ThreadChange) {
  editThreadList(userId, (threads) =>
    threads.map((thread) => (thread.id === threadId ? { ...thread, ...change } : thread)),
  );
}
