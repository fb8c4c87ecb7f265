import { useQuery } from "@tanstack/react-query";
import { serverTime } from "@/core/async/serverClock";
import { reloadQueries } from "@/core/backend/queryClient";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { useFirstScreenShown } from "@/core/shell/firstScreen";
import { ensureThread, removeThread, updateThread } from "./api";
import { editListedThread, editThreadList, threadListQuery } from "./threadList";

/** The user's AI threads: drawn from the device's copy at first, then read and kept live. */
export function useConversations(userId: string | undefined, authReady: boolean) {
  const options = threadListQuery(userId);
  const list = useQuery({ ...options, enabled: useFirstScreenShown() && authReady });
  const conversations = list.data ?? [];
  const refetch = () => reloadQueries(options.queryKey);
  const drop = (threadId: string | undefined) =>
    editThreadList(userId, (threads) => threads.filter(({ id }) => id !== threadId));

  useRealtime(userId ? `conversations:${userId}` : null, {
    feeds: [
      onRows({ table: "conversations", event: "*", filter: `user_id=eq.${userId}` }, (change) => {
        if (change.eventType === "DELETE") drop(change.old.id);
        // The event does not carry the peer's name.
        else if (change.new.peer_id) void refetch();
        else
          editThreadList(userId, (threads) => [
            ...threads.filter(({ id }) => id !== change.new.id),
            change.new,
          ]);
        // A read that is under way may predate the change, and would undo it.
        if (list.isFetching) void refetch();
      }),
    ],
    onSync: refetch,
  });

  return {
    conversations,
    loading: list.isPending,
    failed: list.isError && conversations.length === 0,
    totalUnread: conversations.reduce((sum, thread) => sum + thread.unread_count, 0),
    refetch,

    async findOrCreateThread(type: string, title: string, contestantId: string | null = null) {
      const id = userId ? await ensureThread(userId, type, title, contestantId) : null;
      if (id) void refetch();
      return id;
    },

    async updateLastMessage(threadId: string, text: string) {
      const preview = { last_message: text, last_message_at: serverTime() };
      editListedThread(userId, threadId, preview);
      await updateThread(threadId, preview);
      await refetch();
    },

    async markRead(threadId: string) {
      const unread_count = conversations.find(({ id }) => id === threadId)?.unread_count ?? 0;
      editListedThread(userId, threadId, { unread_count: 0 });
      const { error } = await updateThread(threadId, { unread_count: 0 });
      if (error && unread_count > 0) editListedThread(userId, threadId, { unread_count });
    },

    async deleteThread(threadId: string) {
      const outcome = await removeThread(threadId);
      if (!outcome.error) drop(threadId);
      return outcome;
    },
  };
}
