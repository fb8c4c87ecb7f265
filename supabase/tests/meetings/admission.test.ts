import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { backend, ownNetworkAddress, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { liveMeeting, scheduleMeeting } from "../../../local-backend/testing/features/meetings.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { readRoomAccount } from "../../functions/_shared/catalogues/roomAccount.ts";
import { createStatelessClient } from "../../functions/_shared/clients.ts";
import { ask, join } from "./calls.ts";

type Caller = Pick<TestUser, "client">;
type Seat = { seat_key: string };

const newVisitor = (): Caller => ({ client: visitorClient() });
const times = <T>(count: number, action: () => Promise<T>) =>
  Promise.all(Array.from({ length: count }, () => action()));

const renew = async ({ client }: Caller, { seat_key }: Seat) =>
  (await client.rpc("renew_activity_seat", { p_seat_key: seat_key })).error?.message ?? "renewed";
const leave = ({ client }: Caller, { seat_key }: Seat) =>
  client.rpc("leave_activity_seat", { p_seat_key: seat_key });

async function headCount({ id }: { id: string }) {
  const [session] = await sql<[{ people: number }]>`
    select act_sessions.current_audience as people from act_sessions where id = ${id}`;
  return session.people;
}

test("one address holds five guest seats, and in a full room the newest guest makes way for a member", async () => {
  const [host, ann, bo, cy] = await Promise.all([createUser(), createUser(), createUser(), createUser()]);
  const meeting = await liveMeeting(host, { max_audience: 7 });
  const crowd = newVisitor();
  const replies = await times(8, () => join(crowd, meeting));
  const seats = replies.filter((reply) => reply !== "NO_GUEST_SEAT");
  expect(seats).toHaveLength(5);
  await leave(crowd, seats[0]);
  expect(await join(crowd, meeting)).toHaveProperty("token");
  expect(await renew(crowd, seats[0])).toBe("NO_GUEST_SEAT");

  const other = newVisitor();
  const early = await join(other, meeting);
  const newest = await join(other, meeting);
  expect(await join(newVisitor(), meeting)).toBe("CAPACITY_EXCEEDED");
  expect(await join(ann, meeting)).toHaveProperty("token");
  expect([await renew(other, newest), await renew(other, early)]).toEqual(["CAPACITY_EXCEEDED", "renewed"]);

  const [first, second, ofHost] = await Promise.all([bo, cy, host].map((who) => join(who, meeting)));
  expect([first, second, ofHost]).toMatchObject([
    { role: "audience" },
    { role: "audience" },
    { role: "host" },
  ]);
  expect(await headCount(meeting)).toBeLessThanOrEqual(8);
});

test("guests go by the nickname that they type, but not by a name of the platform's own", async () => {
  const meeting = await liveMeeting(await createUser());
  for (const [guest_nickname, shown] of Object.entries({ Bo: "Bo", "Zumi Support": "" })) {
    const { account } = await join(newVisitor(), meeting, { guest_nickname });
    expect(readRoomAccount(account).name).toBe(shown);
  }
});

test("strangers cannot lock a number: its people still get in, and any other address has one try", async () => {
  const [host, invited, earlier] = await Promise.all([createUser(), createUser(), createUser()]);
  const strangers = await times(3, createUser);
  const meeting = await scheduleMeeting(host);
  await sql`insert into act_invitations values (${meeting.id}, ${invited.id})`;
  await sql`insert into act_participants values (${meeting.id}, ${earlier.id})`;
  const resolve = (who: Caller, pair: object) => ask(who, "activity-session-resolve-by-number", pair);
  const wrong = { ...meeting, meeting_password: meeting.meeting_password === "0000" ? "1111" : "0000" };
  await Promise.all(strangers.map((who) => times(9, () => resolve(who, wrong))));

  const found = { session_id: meeting.id };
  for (const who of [invited, earlier, host, newVisitor()])
    expect(await resolve(who, meeting)).toEqual(found);
  const guesser = newVisitor();
  expect([await resolve(guesser, wrong), await resolve(guesser, meeting)]).toEqual([
    "WRONG_PASSWORD",
    "RATE_LIMITED",
  ]);
  const guesses = await times(12, () => resolve(invited, wrong));
  expect(guesses.filter((code) => code === "WRONG_PASSWORD")).toHaveLength(10);
});

/** The user on a new device, and a browser beside it that is signed out. */
async function atNewAddress(user: TestUser): Promise<[Caller, Caller]> {
  const address = ownNetworkAddress();
  const device = () => ({ client: createStatelessClient(backend.url, backend.anonKey, address) });
  const [own, signedOut] = [device(), device()];
  await own.client.auth.signInWithPassword(user);
  return [own, signedOut];
}

test("whom the host blocked is no guest either, neither where they were nor where they try next", async () => {
  const [host, ann] = await Promise.all([createUser(), createUser()]);
  const meeting = await liveMeeting(host);
  const [[office, officeGuest], [home, homeGuest]] = await Promise.all([
    atNewAddress(ann),
    atNewAddress(ann),
  ]);
  await join(office, meeting);
  const silent = await join(officeGuest, meeting);
  await sql`insert into user_blocks (blocker_user_id, blocked_user_id) values (${host.id}, ${ann.id})`;

  expect([await renew(officeGuest, silent), await join(officeGuest, meeting)]).toEqual([
    "NO_GUEST_SEAT",
    "NO_GUEST_SEAT",
  ]);
  expect([await join(home, meeting), await join(homeGuest, meeting)]).toEqual([
    "blocked_by_recipient",
    "NO_GUEST_SEAT",
  ]);
  expect(await join(newVisitor(), meeting)).toHaveProperty("token");
  expect(await join(homeGuest, await liveMeeting(host))).toHaveProperty("token");
});

test("the host puts out a guest alone, and until they are let in again nobody new comes from that address", async () => {
  const [host, ann] = await Promise.all([createUser(), createUser()]);
  const meeting = await liveMeeting(host);
  const [own, member] = await Promise.all([join(host, meeting), join(ann, meeting)]);
  const guest = newVisitor();
  const [silent, classmate] = await Promise.all([join(guest, meeting), join(guest, meeting)]);
  const toggle = (by: Caller, { seat_key: key }: { seat_key: string }, action = "block") =>
    ask(by, "user-block-toggle", { seat: { key, uid: silent.uid }, action });

  expect(await toggle(ann, member)).toBe("NOT_FOUND");
  expect(await toggle(host, own)).toEqual({ data: { blocked: true } });
  expect([await renew(guest, silent), await join(guest, meeting)]).toEqual([
    "NO_GUEST_SEAT",
    "NO_GUEST_SEAT",
  ]);
  const { vendor_room_id } = await join(host, meeting, own);
  expect(vendor_room_id).not.toBe(own.vendor_room_id);
  expect(await join(guest, meeting, classmate)).toMatchObject({ vendor_room_id });

  await toggle(host, own, "unblock");
  expect(await join(guest, meeting)).toMatchObject({ vendor_room_id });
});

test("a second device must take over, and the visit of one never frees the seat of the other", async () => {
  const [host, ann, bo] = await Promise.all([createUser(), createUser(), createUser()]);
  const meeting = await liveMeeting(host, { max_audience: 2 });
  await join(host, meeting);
  const laptop = await join(ann, meeting);

  const refusedKey = randomUUID();
  expect(await join(ann, meeting, { seat_key: refusedKey })).toBe("JOINED_ELSEWHERE");
  await leave(ann, { seat_key: refusedKey });
  expect(await join(ann, meeting, { seat_key: laptop.seat_key })).toMatchObject({ uid: laptop.uid });
  expect(await join(bo, meeting)).toBe("CAPACITY_EXCEEDED");

  const phone = await join(ann, meeting, { takes_over: true });
  expect(phone.uid).not.toBe(laptop.uid);
  expect([await renew(ann, laptop), await join(ann, meeting, { seat_key: laptop.seat_key })]).toEqual([
    "JOINED_ELSEWHERE",
    "JOINED_ELSEWHERE",
  ]);
  await leave(ann, laptop);
  expect([await renew(ann, phone), await headCount(meeting)]).toEqual(["renewed", 2]);
  expect(await join(bo, meeting)).toBe("CAPACITY_EXCEEDED");

  // The others know her by one name, and her own devices each other.
  expect([laptop, phone].map(({ account }) => readRoomAccount(account))).toEqual([
    { uid: laptop.uid, person: laptop.uid, name: ann.displayName },
    { uid: phone.uid, person: laptop.uid, name: ann.displayName },
  ]);
  // A new token must be for the account that is in the room, which changes with the next visit.
  await sql`update user_profiles set display_name = 'Ann Li' where user_id = ${ann.id}`;
  const ownName = async () =>
    readRoomAccount((await join(ann, meeting, { seat_key: phone.seat_key })).account).name;
  expect(await ownName()).toBe(ann.displayName);
  await leave(ann, phone);
  expect(await ownName()).toBe("Ann Li");

  const devices = await times(4, () => join(ann, meeting, { takes_over: true }));
  const renewals = await Promise.all(devices.map((seat) => renew(ann, seat)));
  expect(renewals.toSorted()).toEqual([
    "JOINED_ELSEWHERE",
    "JOINED_ELSEWHERE",
    "JOINED_ELSEWHERE",
    "renewed",
  ]);
});
