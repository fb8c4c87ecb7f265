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

export const threadListKey = (userId: string | undefined) => ["conversations", userId ?? "guest"];

export function cachedThreads(userId: string | undefined): Thread[] | undefined {
  return (userId && readLocalCache(CACHE_NAME, userId, z.array(threadSchema))) || undefined;
}

async function fetchConversationsWithTimeout(userId: string) {
  const read = await withTimeout(listThreads(userId), READ_TIMEOUT_MS, null);
  if (!read) console.warn("[useConversations] fetch timed out — keeping local cache");
  else if (read.error) console.warn("[useConversations] fetch failed — keeping local cache", read.error);
  return read?.data ? sortThreads(read.data) : null;
}

/** A slow or failed read leaves the list, and its copy on the device, as they were. */
export async function readThreadList(userId: string | undefined): Promise<Thread[]> {
  if (!userId) return [];
  const threads = await fetchConversationsWithTimeout(userId);
  if (!threads)
    return queryClient.getQueryData<Thread[]>(threadListKey(userId)) ?? cachedThreads(userId) ?? [];
  writeLocalCache(CACHE_NAME, userId, threads);
  return threads;
}

/** Changes the list on the device; nothing while it has not been read. */
export function editThreadList(userId: string | undefined, edit: (threads: Thread[]) => Thread[]) {
  const edited = queryClient.setQueryData<Thread[]>(
    threadListKey(userId),
    (threads) => threads && sortThreads(edit(threads)),
  );
  if (userId && edited) writeLocalCache(CACHE_NAME, userId, edited);
}

export function editListedThread(userId: string | undefined, threadId: string, change: ThreadChange) {
  editThreadList(userId, (threads) =>
    threads.map((thread) => (thread.id === threadId ? { ...thread, ...change } : thread)),
  );
}
