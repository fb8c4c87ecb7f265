/*
 * Describes the query for a user's conversations with a positive unread count. Without a user id
 * skipToken keeps it from running; the id in the key keeps accounts apart.
 */
import { queryOptions, skipToken } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

function listUnreadThreads(userId: string) {
  return unwrap(
    supabase.from("conversations").select("unread_count").eq("user_id", userId).gt("unread_count", 0),
  );
}

export const unreadThreadsQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: ["unreadThreads", userId],
    queryFn: userId ? () => listUnreadThreads(userId) : skipToken,
  });
