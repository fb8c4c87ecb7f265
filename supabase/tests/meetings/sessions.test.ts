/*
 * Checks the life of a meeting session from plan to end: who may start, see, change and end it,
 * how its seats are counted, and how its number and password are guarded. Requests go through the
 * edge functions or the client's own queries and calls, as a user or visitor would make them,
 * while direct SQL moves clocks, sets roles and reads back what was stored. Most steps build on
 * the state left by the step before, so their order within a test matters.
 */
import { expect, test } from "vitest";
import {
  inRolledBackTransaction,
  runJob,
  sql,
  visitorClient,
} from "../../../local-backend/testing/backend.ts";
import { liveMeeting, scheduleMeeting } from "../../../local-backend/testing/features/meetings.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { ask, join } from "./calls.ts";

/**
 * Shaped like a test user, so that the same helpers take both. Each call makes a new client.
 */
const newVisitor = () => ({ client: visitorClient() });
/**
 * The star leaves out current_audience, a function of the row that Postgres computes when it is
 * named as a column. The result is undefined if no session has this id.
 */
const stored = async (id: string) =>
  (await sql`select *, act_sessions.current_audience from act_sessions where id = ${id}`)[0];

test("only the host starts and ends a session, each safely twice, and an ended one stays ended", async () => {
  const [host, other] = await Promise.all([createUser(), createUser()]);
  const plan = { title: "Review", scheduled_at: new Date().toISOString() };
  const yesterday = new Date(Date.now() - 86_400_000).toISOString();
  // A start 86,400,000 ms ago, one full day, is refused with a code of its own rather than as a
  // malformed request.
  expect(await ask(host, "create-activity-session", { ...plan, scheduled_at: yesterday })).toBe(
    "START_IS_PAST",
  );
  // Each case changes one field of a plan that is accepted as it stands a few lines below, so that
  // field alone can cause the refusal.
  for (const outOfBounds of [{ max_audience: 1 }, { max_audience: 5001 }, { scheduled_duration_min: 481 }]) {
    expect(await ask(host, "create-activity-session", { ...plan, ...outOfBounds })).toBe("VALIDATION_ERROR");
  }
  const session = await ask(host, "create-activity-session", plan);
  const id = session.session_id;
  // The plan named no audience limit, so 100 is the default.
  expect(await stored(id)).toMatchObject({
    status: "scheduled",
    host_zumi_number: host.zumiNumber,
    max_audience: 100,
  });
  expect(await join(other, { id })).toBe("SESSION_NOT_AVAILABLE");

  expect(await ask(other, "activity-session-start", session)).toBe("FORBIDDEN");
  const started = await ask(host, "activity-session-start", session);
  // The repeat must return the very same reply, so a host whose first reply was lost lands in the
  // same room.
  expect(await ask(host, "activity-session-start", session)).toEqual(started);
  expect(await join(other, { id })).toMatchObject({ ...started, role: "audience" });
  // Knowing the room's id is not enough to get a token by asking for one directly, even after
  // having joined.
  expect(await ask(other, "agora-token", { channelName: started.vendor_room_id, uid: 7 })).toBe("FORBIDDEN");

  expect(await ask(other, "activity-session-end", session)).toBe("FORBIDDEN");
  for (const _ of [1, 2]) expect(await ask(host, "activity-session-end", session)).toEqual({ ok: true });
  expect(await ask(host, "activity-session-start", session)).toBe("SESSION_NOT_AVAILABLE");
  expect(await stored(id)).toMatchObject({ status: "ended", current_audience: 0, end_at: expect.any(Date) });
});

test("a host who has tried a class out keeps its plan until they call it off, and puts out nobody who has come meanwhile", async () => {
  const [host, member] = await Promise.all([createUser(), createUser()]);
  const meeting = await liveMeeting(host);
  await join(host, meeting);
  const { seat_key } = await join(member, meeting);
  // Returns the status stored afterwards rather than the function's reply, because the request may
  // leave the session live.
  const endTrial = async () => {
    await ask(host, "activity-session-end", { session_id: meeting.id, keeps_plan: true });
    return (await stored(meeting.id))?.status;
  };
  // The member still holds a seat, so the session goes on.
  expect(await endTrial()).toBe("live");
  await member.client.rpc("leave_activity_seat", { p_seat_key: seat_key });
  // With the member gone it turns back into a plan. The host's own seat, taken above and not given
  // up, does not stand in the way.
  expect(await endTrial()).toBe("scheduled");
  expect(await ask(host, "activity-session-start", { session_id: meeting.id })).toHaveProperty(
    "vendor_room_id",
  );

  const callOff = { session_id: meeting.id, is_plan: true };
  // The start above made the session live again, and a plan can be called off only before it has
  // begun. Ending the trial first makes the same request succeed, as cancelled rather than ended.
  expect(await ask(host, "activity-session-end", callOff)).toBe("already_begun");
  expect(await endTrial()).toBe("scheduled");
  await ask(host, "activity-session-end", callOff);
  expect((await stored(meeting.id))?.status).toBe("cancelled");
});

test("a session is listed only to its people, and each changes only what their role allows", async () => {
  const [host, coHost, member, stranger] = await Promise.all([
    createUser(),
    createUser(),
    createUser(),
    createUser(),
  ]);
  const meeting = await liveMeeting(host);
  const { id } = meeting;
  await Promise.all([join(coHost, meeting), join(member, meeting)]);
  await sql`update act_participants set role = 'co_host' where user_id = ${coHost.id}`;
  const visitor = newVisitor();
  // The arrays of counts below follow this order.
  const everyone = [host, coHost, member, stranger, visitor];

  // The query has no filter, so the counts show what the row rules let through. A refused query
  // has null data and counts as 0.
  const listed = await Promise.all(everyone.map(({ client }) => client.from("act_sessions").select("id")));
  expect(listed.map(({ data }) => data?.length ?? 0)).toEqual([1, 1, 1, 0, 0]);
  expect((await stranger.client.rpc("activity_session", { p_id: id })).data).toMatchObject([meeting]);
  expect((await visitor.client.rpc("activity_session", { p_id: id })).data).toBeNull();
  const forGuest = await visitor.client.rpc("activity_session_for_guest", { p_id: id }).single();
  // The two are the co-host and the member, as the host has not joined here.
  expect(forGuest.data).toMatchObject({ status: "live", current_audience: 2 });
  expect(forGuest.data).not.toHaveProperty("meeting_password");

  async function whoCan(change: { translation_enabled: boolean } | { status: "ended" }) {
    // Selecting the id returns the rows that were really changed. A row rule that hides the row
    // gives an empty list instead of an error, so the count is what tells.
    const writes = everyone.map(({ client }) =>
      client.from("act_sessions").update(change).eq("id", id).select("id"),
    );
    return (await Promise.all(writes)).map(({ data }) => data?.length ?? 0);
  }
  expect(await whoCan({ translation_enabled: true })).toEqual([1, 1, 0, 0, 0]);
  // Not even the host may write the status directly; ending goes through its function.
  expect(await whoCan({ status: "ended" })).toEqual([0, 0, 0, 0, 0]);
});

test("a look at the hub ends only what its host has forgotten", async () => {
  const [host, member, other] = await Promise.all([createUser(), createUser(), createUser()]);
  /** Begun or planned so many minutes ago. */
  async function session(minutes: number, booked: number, status: "scheduled" | "live" = "live") {
    const meeting = await (status === "live" ? liveMeeting : scheduleMeeting)(host, {
      scheduled_at: new Date(Date.now() - minutes * 60_000),
      scheduled_duration_min: booked,
    });
    return { ...meeting, status };
  }
  // The cases lie on both sides of 120 minutes. A plan lapses that long after its time, so 119
  // stays and 121 goes, whatever length was booked. A live session must also have outrun its
  // booking: 420 of 480 minutes stays, 500 of 480 may go.
  const [inUse, justLeft, booked, early, late, neverBegun, empty, longLeft] = await Promise.all([
    session(500, 30),
    session(500, 30),
    session(420, 480),
    session(119, 30),
    session(119, 480, "scheduled"),
    session(121, 480, "scheduled"),
    session(121, 30),
    session(500, 480),
  ]);
  const seats = await Promise.all([inUse, justLeft, longLeft].map((meeting) => join(member, meeting)));
  // Skips the first seat, so the member remains in the session that is in use.
  for (const { seat_key } of seats.slice(1))
    await member.client.rpc("leave_activity_seat", { p_seat_key: seat_key });
  // Makes the seat look as if it had been given up 121 minutes ago, which is all that sets this
  // session apart from the one just left.
  await sql`
    update private.act_seats set held_until = held_until - interval '121 minutes' where session_id = ${longLeft.id}`;

  // Sessions of another host are left alone, although three are already due.
  expect((await other.client.rpc("end_forgotten_sessions")).data).toEqual([]);
  const { data: ended } = await host.client.rpc("end_forgotten_sessions");
  // Compared as sets, since the order of the returned ids does not matter.
  expect(new Set(ended)).toEqual(new Set([neverBegun, empty, longLeft].map(({ id }) => id)));
  for (const { id, status } of [inUse, justLeft, booked, early, late])
    expect(await stored(id)).toMatchObject({ status, end_at: null });
});

test("a session follows its host to a new number", async () => {
  const host = await createUser();
  const { id } = await scheduleMeeting(host);
  const number = `9${host.zumiNumber.slice(1)}`;
  // The session is read through the same transaction, since the new number is visible nowhere else
  // before it is rolled back.
  await inRolledBackTransaction(async (tx) => {
    await tx`update users set zumi_number = ${number} where user_id = ${host.id}`;
    expect([...(await tx`select host_zumi_number from act_sessions where id = ${id}`)]).toEqual([
      { host_zumi_number: number },
    ]);
  });
});

test("a rush fills exactly the seats, the host still gets in, and a seat is reused, freed or lapses", async () => {
  const [host, member] = await Promise.all([createUser(), createUser()]);
  const meeting = await liveMeeting(host, { max_audience: 3 });
  const { uid, seat_key } = await join(member, meeting);
  const rush = await Promise.all(Array.from({ length: 6 }, () => join(newVisitor(), meeting)));
  // The member holds one of three seats, so two of the six visitors get in and four are refused. A
  // third success would land in the rest and fail the next check.
  const [first, second, ...others] = rush.filter((reply) => reply !== "CAPACITY_EXCEEDED");
  expect([others, new Set([uid, first.uid, second.uid]).size]).toEqual([[], 3]);
  const roles = await sql`
    select request ->> 'role' as role from stand_ins.records
    where port = 'rtc' and request ->> 'room' = ${first.vendor_room_id} order by id`;
  expect(roles.map(({ role }) => role)).toEqual(["host", "audience", "audience"]);

  // The session is full, yet a known key gets its old uid back, because it takes no further seat.
  // For a visitor's seat the key alone is enough, even from a new client.
  expect(await join(member, meeting, { seat_key })).toMatchObject({ uid });
  expect(await join(newVisitor(), meeting, { seat_key: first.seat_key })).toMatchObject({ uid: first.uid });
  const hostSeat = await join(host, meeting);
  expect(hostSeat.role).toBe("host");
  // Unlike a visitor's key, the host's does not carry the seat over to someone else.
  expect(await join(newVisitor(), meeting, { seat_key: hostSeat.seat_key })).toBe("FORBIDDEN");

  await visitorClient().rpc("leave_activity_seat", { p_seat_key: first.seat_key });
  // The other way to lose a seat: its hold runs out and the job clears it.
  await sql`update private.act_seats set held_until = now() where key = ${second.seat_key}`;
  await runJob("sweep-seats");
  // Four were seated with the host. One left and one lapsed, which leaves the member and the host.
  expect(await stored(meeting.id)).toMatchObject({ current_audience: 2 });
  expect(await join(newVisitor(), meeting)).toHaveProperty("token");
  // The newcomer has taken the third and last place, so the lapsed seat cannot be renewed any
  // more.
  const lateRenewal = await visitorClient().rpc("renew_activity_seat", { p_seat_key: second.seat_key });
  expect(lateRenewal.error?.message).toBe("CAPACITY_EXCEEDED");
});

test("a number needs its password, and guessing is cut off", async () => {
  const host = await createUser();
  const [meeting, ended] = await Promise.all([scheduleMeeting(host), scheduleMeeting(host)]);
  await sql`select private.end_session(${host.id}, ${ended.id})`;
  // Picks the other value if the real password happens to be 0000, so it is wrong in every run.
  const wrong = { ...meeting, meeting_password: meeting.meeting_password === "0000" ? "1111" : "0000" };
  const resolve = (pair: object, who = newVisitor()) => ask(who, "activity-session-resolve-by-number", pair);
  const wrongOf = async (tries: Promise<unknown>[]) =>
    (await Promise.all(tries)).filter((code) => code === "WRONG_PASSWORD").length;

  expect(await resolve(meeting)).toEqual({ session_id: meeting.id });
  expect(await resolve(ended)).toBe("SESSION_NOT_AVAILABLE");
  expect(await resolve({ ...meeting, meeting_number: "000000000" })).toBe("NOT_FOUND");

  // A number has 25 tries, and then one for whoever has not guessed yet.
  const guesser = newVisitor();
  // Of 30 tries, 25 + 1 = 26 are told that the password is wrong, and the other four get a
  // different answer.
  expect(await wrongOf(Array.from({ length: 30 }, () => resolve(wrong, guesser)))).toBe(26);
  // Once cut off, even the right password is refused, so a guesser cannot tell that they have
  // found it.
  expect(await resolve(meeting, guesser)).toBe("RATE_LIMITED");
});
