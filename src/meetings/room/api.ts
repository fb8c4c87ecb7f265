import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import type { ReplyOf } from "@/core/backend/serverFunctions";

export type JoinGrant = ReplyOf<"activity-session-join">;

/** A member, or a guest. */
export type Attendee = { userId: string } | { userId: null; nickname: string };

export const startSession = (session_id: string) => unwrap(callApi("activity-session-start", { session_id }));

const END_TIMEOUT_MS = 15_000;

/** Fails when no reply comes, since the host would take the meeting for ended. */
export const endSession = (end: { session_id: string; keeps_plan?: boolean; is_plan?: boolean }) =>
  unwrap(callApi("activity-session-end", end, { signal: AbortSignal.timeout(END_TIMEOUT_MS) }));

interface Entry {
  /** With the key of a seat that is held already, the reply is a fresh token for that seat. */
  seat_key: string;
  /** Whether a visit on another device ends with this one. */
  takes_over?: boolean;
  /** Into which what is said is translated, as a speech locale. */
  language?: string;
}

export function joinSession(session_id: string, attendee: Attendee, entry: Entry): Promise<JoinGrant> {
  const isGuest = attendee.userId === null;
  const guest_nickname = (isGuest && attendee.nickname) || undefined;
  const visit = { session_id, guest_nickname, ...entry };
  return unwrap(callApi("activity-session-join", visit, { allowAnonymous: isGuest }));
}

export const renewSeat = (key: string, language: string) =>
  unwrap(supabase.rpc("renew_activity_seat", { p_seat_key: key, p_language: language }));

export const leaveSeat = (key: string) => unwrap(supabase.rpc("leave_activity_seat", { p_seat_key: key }));
