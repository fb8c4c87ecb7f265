/*
 * Checks who may ring, answer, end, see and enter a call, and when a line counts as busy. Most
 * steps write to active_calls through a user's own client, so the database's rules decide, and the
 * tests read the outcome in error codes, returned rows, notices and token statuses. Time limits
 * are tested by moving timestamps into the past with SQL instead of waiting. The calls run in a
 * fixed order where a row has to be ringing or answered before the next step means anything.
 */
import { expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { ring, ringingRow } from "../../../local-backend/testing/features/calls.ts";
import { createDirectChat, noticesOf } from "../../../local-backend/testing/features/chats.ts";
import { watchBroadcasts } from "../../../local-backend/testing/feed.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import type { Database } from "../../database.types.ts";

type Change = Database["public"]["Tables"]["active_calls"]["Update"];

const threeUsers = () => Promise.all([createUser(), createUser(), createUser()]);
/**
 * A row that the user may not see yields neither data nor an error, because maybeSingle turns no
 * match into null. Tests therefore look at data for hidden rows and at error for refused changes.
 */
const update = (user: TestUser, call: { id: string }, change: Change) =>
  user.client.from("active_calls").update(change).eq("id", call.id).select().maybeSingle();
const tokenStatus = async (user: TestUser, channelName: string) =>
  (await callFunction(user.client, "agora-token", { channelName, uid: 7 })).status;

test("a user rings only as themselves, from their own number, in the room of the two numbers", async () => {
  const [caller, callee, other] = await threeUsers();
  // Each forgery is laid over a valid row, so only the named fields are wrong. The second one
  // takes over the other user's row but keeps the caller's own id, which leaves a number that is
  // not theirs; the last one rings the caller themselves.
  for (const forgery of [
    { caller_id: other.id },
    { ...ringingRow(other, callee), caller_id: caller.id },
    { channel_name: ringingRow(other, callee).channel_name },
    { callee_id: other.id },
    { status: "answered" },
    ringingRow(caller, caller),
  ]) {
    const { error } = await caller.client
      .from("active_calls")
      .insert({ ...ringingRow(caller, callee), ...forgery });
    expect(error, JSON.stringify(forgery)).not.toBeNull();
  }
  // The untouched row is accepted, which shows that the refusals above were due to the forged
  // fields.
  expect(await ring(caller, callee)).toMatchObject({ callee_id: callee.id });
});

test("only the callee answers, each side picks its own language, and an ended call stays ended", async () => {
  const [caller, callee] = await threeUsers();
  const call = await ring(caller, callee);
  const refusal = async (user: TestUser, change: Change) => (await update(user, call, change)).error?.code;

  // 42501 is PostgreSQL's code for insufficient privilege.
  expect(await refusal(caller, { status: "answered" })).toBe("42501");
  expect(await refusal(caller, { callee_lang_override: "ja" })).toBe("42501");
  expect(await refusal(callee, { caller_lang_override: "ja" })).toBe("42501");
  expect(await refusal(callee, { status: "answered", callee_lang_override: "ja" })).toBeUndefined();
  // An answered call may not go back to ringing, not even by the callee who answered it.
  expect(await refusal(callee, { status: "ringing" })).toBe("42501");

  const { data: ended } = await update(caller, call, { status: "ended" });
  // The clients sent only a status, so both times are filled in by the database.
  expect(ended).toMatchObject({ answered_at: expect.any(String), ended_at: expect.any(String) });
  // This change is not refused as a whole. The row stays ended with its old times, and only the
  // language choice, which belongs to the callee, is taken over.
  const revival = { status: "answered", ended_at: null, callee_lang_override: null };
  expect((await update(callee, call, revival)).data).toEqual({ ...ended, callee_lang_override: null });
});

test("a call that nobody took is told to the callee, and one that they answered or refused is not", async () => {
  const [caller, callee, other] = await threeUsers();
  const end = async (user: TestUser, from = caller) =>
    update(user, await ring(from, callee), { status: "ended" });

  // Ended by the callee, this ring counts as refused and leaves no notice. The next call is
  // answered first and then ended by the caller, which leaves none either.
  await end(callee);
  const answered = await ring(caller, callee);
  await update(callee, answered, { status: "answered" });
  await update(caller, answered, { status: "ended" });
  expect(await noticesOf(callee)).toEqual([]);

  // Two unanswered attempts by the same caller lead to one notice only, as the list below shows.
  for (let attempt = 0; attempt < 2; attempt++) await end(caller);
  const rungOut = await ring(other, callee);
  // The ring is made older than a minute, and the function called next then ends it as nobody's
  // client would.
  await sql`update active_calls set created_at = created_at - interval '61 seconds' where id = ${rungOut.id}`;
  await sql`select private.end_unanswered_rings()`;
  expect(await noticesOf(callee)).toEqual([
    expect.stringContaining(`(Zumi:${caller.zumiNumber})`),
    expect.stringContaining(`(Zumi:${other.zumiNumber})`),
  ]);
});

test("whoever is on the phone is told of a call from someone they know, and of no stranger who asks for their line", async () => {
  const [caller, callee, friend] = await threeUsers();
  const stranger = await createUser();
  await Promise.all([
    createDirectChat(callee, friend),
    update(callee, await ring(caller, callee), { status: "answered" }),
    // Nobody comes to know somebody by asking to be their friend.
    sql`
      insert into friendships (user_a_id, user_b_id, a_confirmed, b_confirmed)
      select least(asking, asked), greatest(asking, asked), asking < asked, asking > asked
      from (values (${stranger.id}::uuid, ${callee.id}::uuid)) as request (asking, asked)`,
  ]);
  // All three questions are answered truthfully, but the friend's second one adds no further
  // notice and the stranger's adds none at all.
  for (const { client } of [stranger, friend, friend])
    expect((await client.rpc("is_callee_busy", { p_number: callee.zumiNumber })).data).toBe(true);
  expect(await noticesOf(callee)).toEqual([expect.stringContaining(`(Zumi:${friend.zumiNumber})`)]);
});

test("the row, the room and the subtitles are for the two parties, once the callee has answered", async () => {
  const [caller, callee, stranger] = await threeUsers();
  const call = await ring(caller, callee);
  const room = call.id;
  const subtitlesFor = (user: TestUser) => watchBroadcasts(user.client, `subs_${room}`, { private: true });

  // For a stranger the row does not exist: reading gives an empty list and updating gives null,
  // with nothing to show that a call is there.
  expect((await stranger.client.from("active_calls").select()).data).toEqual([]);
  expect((await update(stranger, call, { status: "ended" })).data).toBeNull();
  const mayEnter = () => Promise.all([caller, callee, stranger].map((user) => tokenStatus(user, room)));
  // The caller may wait in the room while it rings, but the callee gets a token only after
  // answering. A third person gets none in either state.
  expect(await mayEnter()).toEqual([200, 403, 403]);
  await update(callee, call, { status: "answered" });
  expect(await mayEnter()).toEqual([200, 200, 403]);
  await expect(subtitlesFor(stranger)).rejects.toThrow();

  // With "await using" the channels are closed when the test ends, even if an expectation fails.
  await using heard = await subtitlesFor(callee);
  await using spoken = await subtitlesFor(caller);
  await using sameNameInPublic = await watchBroadcasts(stranger.client, `subs_${room}`);
  // Anyone can open a public channel of the same name. The forged event is sent before the real
  // one, so if it leaked into the private channel it would be the first to be received.
  await sameNameInPublic.channel.send({ type: "broadcast", event: "forged", payload: {} });
  await spoken.channel.send({ type: "broadcast", event: "subtitle", payload: {} });
  expect(await heard.received(1)).toEqual([{ event: "subtitle", payload: {} }]);

  await update(callee, call, { status: "ended" });
  expect(await tokenStatus(caller, room)).toBe(403);
});

test("a number that changes hands does not take the old call with it", async () => {
  const [caller, seller, buyer] = await threeUsers();
  const call = await ring(caller, seller);
  await update(seller, call, { status: "answered" });
  // The seller's number gets a different first digit before the buyer takes it over, so that no
  // two users hold the same number at one moment.
  await sql`update users set zumi_number = ${`9${seller.zumiNumber.slice(1)}`} where user_id = ${seller.id}`;
  await sql`update users set zumi_number = ${seller.zumiNumber} where user_id = ${buyer.id}`;

  expect((await buyer.client.from("active_calls").select()).data).toEqual([]);
  // Access follows the user ids stored with the call, not the number: the seller stays in the room
  // and the buyer has no part in it.
  expect(await Promise.all([seller, buyer].map((user) => tokenStatus(user, call.id)))).toEqual([200, 403]);
});

test("a line is held by 45 seconds of ringing, and by a call in which both sides still show themselves", async () => {
  const [caller, callee, asker] = await threeUsers();
  const isBusy = async (user: TestUser) =>
    (await user.client.rpc("is_callee_busy", { p_number: callee.zumiNumber })).data;
  const { id } = await ring(caller, callee);
  // Shifts both times together. While the call is ringing answered_at is null, and null minus an
  // interval stays null, so the same helper serves both states.
  const age = (seconds: number) => sql`
    update active_calls set
      created_at = created_at - ${seconds} * interval '1 second',
      answered_at = answered_at - ${seconds} * interval '1 second'
    where id = ${id}`;
  const show = (user: TestUser) => user.client.rpc("show_in_call", { p_call_id: id });

  expect(await isBusy(asker)).toBe(true);
  // Just over the 45 seconds the line is free again, although the ring can still be answered in
  // the next step.
  await age(46);
  expect(await isBusy(asker)).toBe(false);
  await update(callee, { id }, { status: "answered" });
  expect(await isBusy(asker)).toBe(true);

  // A fresh answer holds the line by itself, but after three hours signs of life are needed. The
  // asker's sign does not count and the caller's alone is not enough; only with the callee's as
  // well is the line busy.
  await age(3 * 3600);
  for (const user of [caller, asker]) await show(user);
  expect(await isBusy(asker)).toBe(false);
  await show(callee);
  expect(await isBusy(asker)).toBe(true);
  // They may be taking the call up on another device.
  expect(await isBusy(caller)).toBe(false);

  // Signs that are 91 seconds old no longer hold the line.
  await sql`update private.call_signs set seen_at = now() - interval '91 seconds' where call_id = ${id}`;
  expect(await isBusy(asker)).toBe(false);
  // The line became free without the call being ended, so the busy check judges by the signs and
  // leaves the row alone.
  const [call] = await sql`select status from active_calls where id = ${id}`;
  expect(call).toEqual({ status: "answered" });
});

test("neither a blocked caller nor one who keeps asking learns when somebody talks", async () => {
  const [caller, callee, asker] = await threeUsers();
  const blocked = await createUser();
  await update(callee, await ring(caller, callee), { status: "answered" });
  await sql`insert into user_blocks (blocker_user_id, blocked_user_id) values (${callee.id}, ${blocked.id})`;
  // Asks only for a client, so that the last line can pass one without a user.
  const isBusy = ({ client }: Pick<TestUser, "client">) =>
    client.rpc("is_callee_busy", { p_number: callee.zumiNumber });

  // The callee is talking, yet the blocked user is told that the line is free.
  expect((await isBusy(blocked)).data).toBe(false);
  const answers = [];
  for (let question = 0; question < 31; question++) answers.push((await isBusy(asker)).data);
  // The 31st question gets false although the call goes on. The questions are asked one by one, so
  // the place of the change is fixed.
  expect(answers).toEqual([...Array(30).fill(true), false]);
  expect((await isBusy({ client: visitorClient() })).error).not.toBeNull();
});
