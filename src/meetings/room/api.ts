import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import type { ReplyOf } from "@/core/backend/serverFunctions";

export type JoinGrant = ReplyOf<"activity-session-join">;

export type Attendee = { asGuest: false } | { asGuest: true; nickname: string };

export const startSession = (session_id: string) => unwrap(callApi("activity-session-start", { session_id }));

const END_TIMEOUT_MS = 15_000;

/** Fails when no reply comes, since the host would take the meeting for ended. */
export const endSession = (session_id: string) =>
  unwrap(callApi("activity-session-end", { session_id }, { signal: AbortSignal.timeout(END_TIMEOUT_MS) }));

/** With the key of a seat that is held already, it gives a fresh token for that seat. */
export function joinSession(session_id: string, attendee: Attendee, seat_key?: string): Promise<JoinGrant> {
  const guest_nickname = (attendee.asGuest && attendee.nickname) || undefined;
  const seat = { session_id, guest_nickname, seat_key };
  return unwrap(callApi("activity-session-join", seat, { allowAnonymous: attendee.asGuest }));
}

export const renewSeat = (key: string) => unwrap(supabase.rpc("renew_activity_seat", { p_seat_key: key }));

export const leaveSeat = (key: string) => unwrap(supabase.rpc("leave_activity_seat", { p_seat_key: key }));
