import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

const grantSchema = z.object({
  token: z.string(),
  app_id: z.string(),
  uid: z.number(),
  role: z.enum(["host", "co_host", "audience"]),
  vendor_room_id: z.string(),
  seat_key: z.string(),
});

export type JoinGrant = z.infer<typeof grantSchema>;

export type Attendee = { asGuest: false } | { asGuest: true; nickname: string };

export const startSession = (session_id: string) => unwrap(callApi("activity-session-start", { session_id }));

const END_TIMEOUT_MS = 15_000;

/** Fails when no reply comes, since the host would take the meeting for ended. */
export const endSession = (session_id: string) =>
  unwrap(callApi("activity-session-end", { session_id }, { signal: AbortSignal.timeout(END_TIMEOUT_MS) }));

/** With the key of a seat that is held already, it gives a fresh token for that seat. */
export function joinSession(session_id: string, attendee: Attendee, seat_key?: string): Promise<JoinGrant> {
  const guest_nickname = (attendee.asGuest && attendee.nickname) || undefined;
  const options = { schema: grantSchema, allowAnonymous: attendee.asGuest };
  return unwrap(callApi("activity-session-join", { session_id, guest_nickname, seat_key }, options));
}

export const renewSeat = (key: string) => unwrap(supabase.rpc("renew_activity_seat", { p_seat_key: key }));

export const leaveSeat = (key: string) => unwrap(supabase.rpc("leave_activity_seat", { p_seat_key: key }));
