/*
 * Checks what hosts, viewers and visitors can do with live rooms, through the clients they would
 * use, then reads the tables directly to see what came of it. A refusal often takes one of two
 * forms: an empty list where no row matches for the user, or error 42501, insufficient privilege,
 * where the access is not permitted. Limits of time are reached by moving stored timestamps back
 * or charging calls in advance, not by waiting.
 */
import { expect, test } from "vitest";
import { runJob, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { liveRoomRow, openLiveRoom, rolesGivenIn } from "../../../local-backend/testing/features/live.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

type Room = { id: string };

async function stage() {
  const [host, viewer, other] = await Promise.all([createUser(), createUser(), createUser()]);
  return { host, viewer, other, room: await openLiveRoom(host) };
}

const rooms = ({ client }: TestUser) => client.from("live_rooms");
const stored = async ({ id }: Room) => (await sql`select * from live_rooms where id = ${id}`)[0];
/**
 * Returns the changed ids, because an update that matches no row is no error: an empty list then
 * tells the refusal.
 */
const end = (user: TestUser, { id }: Room) =>
  rooms(user).update({ status: "ended" }).eq("id", id).select("id");
/**
 * The first call enters the room and a repeated one is the heartbeat, both by upsert. Fields in
 * more come last and override, which lets a test forge them.
 */
const watch = (user: TestUser, { id }: Room, more = {}) =>
  user.client.from("live_room_viewers").upsert({ room_id: id, viewer_id: user.id, ...more });
const comment = (user: TestUser, { id }: Room, more = {}) =>
  user.client.from("live_comments").insert({ room_id: id, user_id: user.id, content: "Hi", ...more });

test("a room is its creator's, starts empty, and names no other channel", async () => {
  const [host, other] = await Promise.all([createUser(), createUser()]);
  // Each is laid over a valid row of the host, so the forged fields are the only reason to refuse
  // it.
  const forgeries = [
    liveRoomRow(other),
    { agora_channel: liveRoomRow(other).agora_channel },
    { agora_channel: "zumichat_1_2" },
    { viewer_count: 900 },
    { peak_viewers: 900 },
    { status: "ended" },
    { started_at: "2100-01-01" },
    { title: "长".repeat(61) },
  ];
  for (const forged of forgeries) {
    const { error } = await rooms(host).insert({ ...liveRoomRow(host), ...forged });
    expect(error, JSON.stringify(forged)).not.toBeNull();
  }
});

test("of a host's rooms only one is on air, even when they are opened at once", async () => {
  const host = await createUser();
  // Opened together, so that a rule that only looked for an open room before inserting would let
  // several through.
  await Promise.all([openLiveRoom(host), openLiveRoom(host), openLiveRoom(host)]);
  expect(await sql`select from live_rooms where host_user_id = ${host.id} and ended_at is null`).toHaveLength(
    1,
  );
});

test("only the host ends a room, once, and nobody changes anything else", async () => {
  const { host, viewer, room } = await stage();
  expect((await end(viewer, room)).data).toEqual([]);
  expect((await rooms(viewer).delete().eq("id", room.id).select("id")).data).toEqual([]);
  for (const change of [{ title: "New" }, { peak_viewers: 9 }, { ended_at: "2100-01-01" }]) {
    expect((await rooms(host).update(change).eq("id", room.id)).error?.code).toBe("42501");
  }

  await end(host, room);
  const ended = await stored(room);
  expect(ended).toMatchObject({ status: "ended", ended_at: expect.any(Date) });
  expect((await end(host, room)).data).toEqual([]);
  await rooms(host).update({ status: "live" }).eq("id", room.id);
  expect(await stored(room)).toEqual(ended);
  expect((await watch(viewer, room)).error?.code).toBe("42501");
  expect((await comment(viewer, room)).error?.code).toBe("42501");
});

test("viewers are counted unseen, a heartbeat leaves the room's row alone, and the silent are swept", async () => {
  const { host, viewer, other, room } = await stage();
  // xmin is the transaction that wrote the row's current version, so even an update to the same
  // values would change it.
  const version = () => sql`select xmin::text from live_rooms where id = ${room.id}`;
  await Promise.all([watch(viewer, room), watch(other, room)]);
  const counted = await version();

  // The claimed time must not be taken over: the sweep below still counts this viewer, who would
  // otherwise be silent since 2000.
  await watch(viewer, room, { last_seen_at: "2000-01-01" }).throwOnError();
  expect(await version()).toEqual(counted);
  expect((await watch(host, room)).error?.code).toBe("42501");
  expect((await watch(viewer, room, { viewer_id: host.id })).error?.code).toBe("42501");
  expect((await host.client.from("live_room_viewers").select()).data).toEqual([]);
  expect((await visitorClient().from("live_room_viewers").select()).error?.code).toBe("42501");
  const move = viewer.client.from("live_room_viewers").update({ room_id: (await openLiveRoom(other)).id });
  expect((await move.eq("room_id", room.id)).error?.message).toBe("room_is_fixed");

  await sql`update live_room_viewers set last_seen_at = now() - interval '91 seconds' where viewer_id = ${other.id}`;
  await runJob("sweep-live-viewers");
  expect(await stored(room)).toMatchObject({ viewer_count: 1 });
});

test("a crowd that comes and goes changes its room's row once in ten seconds, and the peak is exact", async () => {
  const { host, viewer, other, room } = await stage();
  const shown = async () => {
    const { viewer_count, peak_viewers } = (await stored(room)) ?? {};
    return [viewer_count, peak_viewers];
  };
  // Filters by room alone and relies on a user being able to delete only their own row.
  const leave = (user: TestUser) =>
    user.client.from("live_room_viewers").delete().eq("room_id", room.id).throwOnError();
  const tenSecondsLater = () =>
    sql`update private.live_room_tallies set shown_at = shown_at - interval '10 seconds' where room_id = ${room.id}`;
  const guests = await Promise.all([createUser(), createUser()]);

  await Promise.all([viewer, other, ...guests].map((user) => watch(user, room).throwOnError()));
  await Promise.all(guests.map(leave));
  // Four came and two left, but only the first arrival is shown; the rest falls within ten
  // seconds.
  expect(await shown()).toEqual([1, 1]);
  await tenSecondsLater();
  // Time alone changes nothing in the row; this heartbeat brings out the 2 who are left and the
  // peak of 4.
  await watch(viewer, room).throwOnError();
  expect(await shown()).toEqual([2, 4]);

  await Promise.all([viewer, other].map(leave));
  // An empty room is shown at once, although ten seconds have not passed.
  expect(await shown()).toEqual([0, 4]);
  const crowd = [viewer, other, ...guests, await createUser()];
  await Promise.all(crowd.map((user) => watch(user, room).throwOnError()));
  expect(await shown()).toEqual([0, 4]);
  await end(host, room);
  // Five came back, which the row did not show until now: the end sets the count to 0 and brings
  // out the peak of 5.
  expect(await shown()).toEqual([0, 5]);
});

test("a viewer who keeps coming and going is stopped, but not one who stays", async () => {
  const { viewer, other, room } = await stage();
  await watch(other, room);
  // Charges both with 29 calls. The viewer's next entry is the 30th and passes, the one after is
  // refused. The other has 30 with the entry above, so the heartbeat passes only because it is not
  // counted.
  await sql`
    select private.count_call('public.live_room_viewers:' || id, '1 minute', 29)
    from auth.users where id in ${sql([viewer.id, other.id])}`;

  await watch(viewer, room).throwOnError();
  await viewer.client.from("live_room_viewers").delete().eq("room_id", room.id).throwOnError();
  expect((await watch(viewer, room)).error?.message).toBe("RATE_LIMITED");
  expect((await watch(other, room)).error).toBeNull();
  expect(await stored(room)).toMatchObject({ viewer_count: 1 });
});

test("a user comments as themselves, twenty times a minute, for anyone to read", async () => {
  const { host, viewer, room } = await stage();
  expect((await comment(viewer, room, { user_id: host.id })).error?.code).toBe("42501");

  const replies = await Promise.all(Array.from({ length: 22 }, () => comment(viewer, room)));
  // Of 22 comments 20 are allowed, which leaves two. The refused comment in the host's name has
  // used up none of them.
  expect(replies.flatMap(({ error }) => error?.message ?? [])).toEqual(["RATE_LIMITED", "RATE_LIMITED"]);
  const { data } = await visitorClient().from("live_comments_with_user").select().eq("room_id", room.id);
  expect(data?.map((row) => row.display_name)).toEqual(Array(20).fill(viewer.displayName));
});

test("a token carries the user's role, for a uid of their own, while the room is on air", async () => {
  const { host, viewer, room } = await stage();
  const ask = async ({ client }: TestUser, uid: number) =>
    (await callFunction(client, "agora-token", { channelName: room.agora_channel, uid })).status;

  // Asked one after another: the host takes uid 1, the viewer is refused it and gets 2, and the
  // host may have 1 again.
  expect([await ask(host, 1), await ask(viewer, 1), await ask(viewer, 2), await ask(host, 1)]).toEqual([
    200, 409, 200, 200,
  ]);
  expect(await rolesGivenIn(room)).toEqual(["host", "audience", "host"]);
  await end(host, room);
  expect([await ask(host, 1), await ask(viewer, 2)]).toEqual([403, 403]);
});

test("a host who has left is away until they come back, and their room goes on", async () => {
  const { host, viewer, room } = await stage();
  const enter = ({ client }: TestUser, uid: number) =>
    callFunction(client, "agora-token", { channelName: room.agora_channel, uid });
  // The sweep decides whether the host is away, so it runs before each look.
  const look = async () => {
    await runJob("sweep-live-viewers");
    return stored(room);
  };
  await sql`update live_rooms set host_admitted_at = now() - interval '12 minutes' where id = ${room.id}`;
  // A token for a viewer must not count as the host's return.
  await enter(viewer, 1);
  expect(await look()).toMatchObject({ status: "live", is_host_away: true });
  await enter(host, 2);
  expect(await look()).toMatchObject({ status: "live", is_host_away: false });
});
