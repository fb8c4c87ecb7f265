import { useQuery } from "@tanstack/react-query";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { sessionQuery } from "../session/api";
import { type ActivitySession, isUpcoming } from "../session/session";

export const ROOM_STATUS_POLL_MS = 5000;

export const refreshSession = (sessionId: string) => reloadQueries(sessionQuery(sessionId).queryKey);

/** The session's row, kept current for a member's room. */
export function useActivitySession(sessionId: string) {
  const query = useQuery({
    ...sessionQuery(sessionId),
    // Someone who has only the link gets no events until they have been in the room.
    refetchInterval: ({ state: { data } }) =>
      data && (isUpcoming(data.status) || data.status === "paused") ? ROOM_STATUS_POLL_MS : false,
    refetchIntervalInBackground: true,
  });

  // A full room must not read the row anew at each change.
  async function adopt({ new: session }: { new: ActivitySession }) {
    const { queryKey } = sessionQuery(sessionId);
    await queryClient.cancelQueries({ queryKey });
    queryClient.setQueryData(queryKey, session);
  }

  useRealtime(query.data ? `act_session:${sessionId}` : null, {
    feeds: [onRows({ table: "act_sessions", event: "UPDATE", filter: `id=eq.${sessionId}` }, adopt)],
    onSync: () => refreshSession(sessionId),
  });
  return query;
}
