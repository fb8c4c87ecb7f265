import { z } from "zod";
import { writeRoomAccount } from "../_shared/catalogues/roomAccount.ts";
import { LONGEST_MEETING } from "../_shared/catalogues/textLimits.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { publicFunction, userFunction } from "../_shared/serverFunction.ts";
import { languageCode } from "../core/translate.ts";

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
  input: ofSession.extend({
    /** After a trial run, it waits for its planned start again. */
    keeps_plan: z.boolean().default(false),
    /** Only a plan is called off: refused once it has begun. */
    is_plan: z.boolean().default(false),
  }),
  async handle({ input: { session_id, keeps_plan, is_plan }, sql, user }) {
    await sql`select private.end_session(${user.id}, ${session_id}, ${keeps_plan}, ${is_plan})`;
    return { ok: true };
  },
});

type Seat = {
  uid: number;
  person: number | null;
  name: string;
  role: "host" | "co_host" | "audience";
  vendor_room_id: string;
  /** How many are in the room, the caller included. */
  present: number;
};

export const joinSession = publicFunction({
  name: "activity-session-join",
  input: ofSession.extend({
    guest_nickname: z.string().trim().max(LONGEST_MEETING.nickname).optional(),
    /** The device's own. Sent again, it gives a fresh token for the same seat. */
    seat_key: z.guid().default(() => crypto.randomUUID()),
    /** Ends the member's visit on another device. */
    takes_over: z.boolean().default(false),
    /** Into which the member has what is said translated. */
    language: languageCode.optional(),
  }),
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input, address, port, sql, user }) {
    const { session_id, guest_nickname, seat_key, takes_over, language } = input;
    const rtc = port("rtc");
    const [seat] = await sql<Seat[]>`
      select * from private.take_seat(
        ${session_id}, ${user?.id ?? null}, ${guest_nickname || null}, ${address}, ${seat_key}, ${takes_over},
        ${language ?? null}
      )`;
    if (!seat) throw new Refusal("blocked_by_recipient");
    const { person, name, ...place } = seat;
    const account = writeRoomAccount(seat);
    const role = user ? "host" : "audience";
    const { appId, token } = await rtc.signToken({ room: place.vendor_room_id, uid: account, role });
    return { ...place, seat_key, account, token, app_id: appId };
  },
});

type Resolved = { session_id: string; refusal: null } | { session_id: null; refusal: string };

export const resolveByNumber = publicFunction({
  name: "activity-session-resolve-by-number",
  whileHeld: "Only reads.",
  input: z.object({
    meeting_number: z.string().regex(/^\d{9}$/),
    meeting_password: z.string().regex(/^\d{4}$/),
  }),
  async handle({ input: { meeting_number, meeting_password }, address, sql, user }) {
    const [{ session_id, refusal }] = await sql<[Resolved]>`
      select * from private.resolve_meeting_number(
        ${meeting_number}, ${meeting_password}, ${user?.id ?? null}, ${address}
      )`;
    if (refusal !== null) throw new Refusal(refusal);
    return { session_id };
  },
});
