import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import type { SessionKind } from "../session/session";

const MOST_LISTED = 50;
const PATIENCE_MS = 3000;

/** Ends those that the user has forgotten, and gives their ids. It must not hold up the list. */
async function endForgottenSessions(): Promise<string[]> {
  const ended = supabase.rpc("end_forgotten_sessions").abortSignal(AbortSignal.timeout(PATIENCE_MS));
  const { data, error } = await ended;
  if (error) console.warn("[meetings/hub] forgotten sessions were not ended:", error.message);
  return data ?? [];
}

/** The open sessions that the user hosts. */
export const hostedSessionsQuery = (userId: string, kind: SessionKind) =>
  queryOptions({
    queryKey: ["hosted-sessions", userId, kind],
    async queryFn() {
      const read = () =>
        unwrap(
          supabase
            .from("act_sessions")
            .select("id, title, status, scheduled_at, meeting_number")
            .match({ host_id: userId, session_type: kind })
            .in("status", ["scheduled", "live", "paused"])
            .is("end_at", null)
            .order("scheduled_at")
            .limit(MOST_LISTED),
        );
      const [sessions, ended] = await Promise.all([read(), endForgottenSessions()]);
      const open = sessions.filter(({ id }) => !ended.includes(id));
      // A year's forgotten ones come first, and kept out those that are still to come.
      return sessions.length === MOST_LISTED && open.length < MOST_LISTED ? read() : open;
    },
  });
