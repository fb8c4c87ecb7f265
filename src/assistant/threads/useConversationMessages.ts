/*
 * Brings the page read from the server, realtime inserts and the user's own sends together in one
 * cached list. Local changes go through `setMessages`, which merges by id and sorts by time. A
 * sent message appears at once under a temporary id, then gives way to its stored row or is marked
 * failed and can be retried. The thread's preview is updated along with it and read again
 * afterwards.
 */
import { useQuery } from "@tanstack/react-query";
import { serverTime } from "@/core/async/serverClock";
import { useAuthReady } from "@/core/auth/session";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { insertMessage } from "./api";
import { mergeMessages } from "./ordering";
import { editListedThread, threadListQuery } from "./threadList";
import { type StoredMessage, sent, type ThreadMessage, threadMessagesQuery } from "./threadMessages";

const PREVIEW_LENGTH = 100;

/** The newest messages of an AI thread, oldest first. A saved one shows at once. */
export function useConversationMessages(threadId: string | null) {
  const { user } = useAuthReady();
  const options = threadMessagesQuery(threadId);
  const { queryKey } = options;
  // Reads the cache and not `query.data`, so code that runs after a wait sees the current list and
  // not the one from its own render.
  const listed = () => queryClient.getQueryData(queryKey);

  const query = useQuery(options);
  const loadMessages = () => reloadQueries(queryKey);

  function setMessages(next: ThreadMessage[] | ((current: ThreadMessage[]) => ThreadMessage[])) {
    queryClient.setQueryData(queryKey, mergeMessages(Array.isArray(next) ? next : next(listed() ?? [])));
  }

  useRealtime(threadId && `conv_msgs:${threadId}`, {
    feeds: [
      onRows(
        { table: "conversation_messages", event: "INSERT", filter: `conversation_id=eq.${threadId}` },
        ({ new: row }) => {
          // Before the first answer, a lone message would pass for the whole history.
          if (query.isFetchedAfterMount) setMessages((current) => [...current, sent(row)]);
          else void loadMessages();
        },
      ),
    ],
    onSync: loadMessages,
  });

  async function send(draft: StoredMessage) {
    // Takes out the draft's id and adds its successor in one write. If realtime has already
    // delivered the stored row, the merge folds the two copies into one by their id.
    const show = (message: ThreadMessage) =>
      setMessages((current) => [...current.filter(({ id }) => id !== draft.id), message]);
    show({ ...draft, status: "sending" });
    editListedThread(draft.user_id, draft.conversation_id, {
      last_message: firstCharacters(draft.content, PREVIEW_LENGTH),
      last_message_at: draft.created_at,
    });

    // A refused insert resolves with null data instead of throwing, and that null is what marks
    // the message as failed.
    const { data: stored } = await insertMessage(draft);
    show(stored ? sent(stored) : { ...draft, status: "failed" });
    // Runs after a failure too, so the preview set above gives way to what the server holds.
    void reloadQueries(threadListQuery(draft.user_id).queryKey);
    return stored;
  }

  return {
    messages: query.data ?? [],
    /** Until this opening's own read has ended: a list kept from an earlier one may be behind. */
    loading: threadId !== null && !query.isFetchedAfterMount,
    failed: query.isError,
    loadMessages,
    setMessages,

    /** The stored row, or null when it could not be saved. */
    async saveMessage(role: "user" | "assistant", content: string, audioUrl: string | null = null) {
      if (!threadId || !user) return null;
      // `insertMessage` passes on neither this id nor this time. They place the message in the
      // list until the stored row arrives with its own.
      return send({
        id: `tmp-${crypto.randomUUID()}`,
        conversation_id: threadId,
        user_id: user.id,
        role,
        content,
        audio_url: audioUrl,
        created_at: serverTime(),
      });
    },

    async retryMessage(temporaryId: string) {
      // Only a failed message qualifies, so a second press during a retry finds it as `sending`
      // and does nothing. The new time moves the message to its place among the latest ones.
      const failed = listed()?.find(({ id, status }) => id === temporaryId && status === "failed");
      if (failed) await send({ ...failed, created_at: serverTime() });
    },
  };
}
