import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import type { SessionKind } from "../session/session";
import { isStale } from "./staleness";

const MOST_LISTED = 50;

async function endSessions(ids: string[]) {
  const { error } = await supabase.from("act_sessions").update({ status: "ended" }).in("id", ids);
  if (error) console.warn("[meetings/hub] stale sessions were not ended:", error.message);
}

/** The open sessions that the user hosts. Reading them also ends those that were forgotten. */
export const hostedSessionsQuery = (userId: string, kind: SessionKind) =>
  queryOptions({
    queryKey: ["hosted-sessions", userId, kind],
    async queryFn() {
      const sessions = await unwrap(
        supabase
          .from("act_sessions")
          .select("id, title, status, scheduled_at, scheduled_duration_min, meeting_number")
          .match({ host_id: userId, session_type: kind })
          .in("status", ["scheduled", "live", "paused"])
          .is("end_at", null)
          .order("scheduled_at")
          .limit(MOST_LISTED),
      );
      const now = Date.now();
      const stale = sessions.filter((session) => isStale(session, now));
      if (stale.length > 0) void endSessions(stale.map(({ id }) => id));
      return sessions.filter((session) => !stale.includes(session));
    },
  });
