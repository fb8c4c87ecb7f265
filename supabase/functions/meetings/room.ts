import { z } from "zod";
import { LONGEST_MEETING } from "../_shared/catalogues/textLimits.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { publicFunction, userFunction } from "../_shared/serverFunction.ts";

const ofSession = z.object({ session_id: z.guid() });

export const startSession = userFunction({
  name: "activity-session-start",
  input: ofSession,
  async handle({ input, sql, user }) {
    const [started] = await sql<[{ vendor_room_id: string }]>`
      select private.start_session(${user.id}, ${input.session_id}) as vendor_room_id`;
    return started;
  },
});

export const endSession = userFunction({
  name: "activity-session-end",
  input: ofSession,
  async handle({ input, sql, user }) {
    await sql`select private.end_session(${user.id}, ${input.session_id})`;
    return { ok: true };
  },
});

type Seat = { seat_key: string; uid: number; role: "host" | "co_host" | "audience"; vendor_room_id: string };

export const joinSession = publicFunction({
  name: "activity-session-join",
  input: ofSession.extend({
    guest_nickname: z.string().trim().max(LONGEST_MEETING.nickname).optional(),
    /** From an earlier reply: a guest who sends it gets a fresh token for the same seat. */
    seat_key: z.guid().optional(),
  }),
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input: { session_id, guest_nickname, seat_key }, address, port, sql, user }) {
    const rtc = port("rtc");
    const [seat] = await sql<[Seat]>`
      select * from private.take_seat(
        ${session_id}, ${user?.id ?? null}, ${seat_key ?? null}, ${guest_nickname || null}, ${address}
      )`;
    const role = user ? "host" : "audience";
    const { appId, token } = await rtc.signToken({ room: seat.vendor_room_id, uid: seat.uid, role });
    return { ...seat, token, app_id: appId };
  },
});

type Resolved = { session_id: string; refusal: null } | { session_id: null; refusal: string };

export const resolveByNumber = publicFunction({
  name: "activity-session-resolve-by-number",
  input: z.object({
    meeting_number: z.string().regex(/^\d{9}$/),
    meeting_password: z.string().regex(/^\d{4}$/),
  }),
  async handle({ input: { meeting_number, meeting_password }, address, sql, user }) {
    const [{ session_id, refusal }] = await sql<[Resolved]>`
      select * from private.resolve_meeting_number(
        ${meeting_number}, ${meeting_password}, ${user?.id ?? address}, ${address}
      )`;
    if (refusal !== null) throw new Refusal(refusal);
    return { session_id };
  },
});
