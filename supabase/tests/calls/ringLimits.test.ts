/*
 * Checks the limits on ringing and what happens when rings, answers and blocks meet. The limits
 * depend on whether a call was answered, on whether the callee knows the caller, and on the age of
 * earlier calls, which the tests change with SQL. Races are provoked by sending requests together,
 * or by holding a transaction open until another one waits for it. Where ring is awaited without
 * an expectation, its success is the check, since a refusal rejects.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { locksHeldUpBy, runJob, signedInAs, sql } from "../../../local-backend/testing/backend.ts";
import { ring, ringingRow } from "../../../local-backend/testing/features/calls.ts";
import { introduce } from "../../../local-backend/testing/features/chats.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

const threeUsers = () => Promise.all([createUser(), createUser(), createUser()]);

async function statusesFrom({ id }: TestUser) {
  // Sorted by status, so that the lists compared below do not depend on the order in which the
  // calls were stored.
  const calls = await sql`select status from active_calls where caller_id = ${id} order by status`;
  return calls.map(({ status }) => status);
}

const update = (
  { client }: TestUser,
  { id }: { id: string },
  change: { status: string; answered_on?: string },
) => client.from("active_calls").update(change).eq("id", id).select("status, answered_on").single();
const answer = (callee: TestUser, call: { id: string }) => update(callee, call, { status: "answered" });
const end = (party: TestUser, call: { id: string }) => update(party, call, { status: "ended" });

test("a caller has one ring at a time, and five unanswered ones a minute for one callee", async () => {
  const [caller, victim, friend] = await threeUsers();
  // One insert with 500 rows must not slip past a limit on single rings. As a failed statement
  // stores nothing, none of these rows appear in the list below.
  const flood = Array.from({ length: 500 }, () => ringingRow(caller, victim));
  expect((await caller.client.from("active_calls").insert(flood)).error?.message).toBe("too_many_rings");

  // Five of the eight get through, and each new ring cancels the one before: four cancelled and
  // one ringing. The other three reject, hence allSettled.
  await Promise.allSettled(Array.from({ length: 8 }, () => ring(caller, victim)));
  expect(await statusesFrom(caller)).toEqual([...Array(4).fill("cancelled"), "ringing"]);

  // Six calls within a minute are fine here because each one is answered. Ringing the friend also
  // ended the ring that was still open at the victim.
  for (let call = 0; call < 6; call++) await answer(friend, await ring(caller, friend));
  expect(await statusesFrom(caller)).not.toContain("ringing");
});

test("strangers together ring a callee ten times a minute, and keep no acquaintance out", async () => {
  const [[victim, friend, other], strangers] = await Promise.all([threeUsers(), threeUsers()]);
  // A ring by the victim, even one that was given up, makes the friend an acquaintance.
  await end(victim, await ring(victim, friend));

  // Three strangers with five rings each make 15. Each stays within the limit for one caller, so
  // it is the shared limit of ten that stops the rest.
  const flood = strangers.flatMap((stranger) => Array.from({ length: 5 }, () => ring(stranger, victim)));
  const rung = (await Promise.allSettled(flood)).filter(({ status }) => status === "fulfilled");
  expect(rung).toHaveLength(10);
  // Somebody new is kept out by the others' flood, while the friend in the next line still gets
  // through.
  await expect(ring(other, victim)).rejects.toMatchObject({ message: "too_many_rings" });
  await ring(friend, victim);
});

test("whom the callee has never rung or answered rings five times a day in vain", async () => {
  const [stranger, victim] = await threeUsers();
  // Moves the earlier calls out of the limit per minute but keeps them within the day: after five
  // rounds the oldest is five hours back.
  const anHourLater = () =>
    sql`update active_calls set created_at = created_at - interval '1 hour' where caller_id = ${stranger.id}`;
  for (let refused = 1; refused <= 5; refused++) {
    await end(victim, await ring(stranger, victim));
    await anHourLater();
  }
  await expect(ring(stranger, victim)).rejects.toMatchObject({ message: "enough_rings_today" });

  // The victim rings the stranger once. Although that call is not answered either, it lifts the
  // daily limit.
  await end(stranger, await ring(victim, stranger));
  for (let more = 1; more <= 2; more++) await ring(stranger, victim);
});

const block = (blocker: TestUser, target: TestUser) =>
  callFunction(blocker.client, "user-block-toggle", { targetUserId: target.id, action: "block" });

test("a block ends the call between the two, whoever rang", async () => {
  const [ann, ben, cat] = await threeUsers();
  await answer(ben, await ring(ann, ben));
  await ring(ben, cat);
  await ring(cat, ann);
  await Promise.all([block(ann, ben), block(ann, cat)]);
  // Each list shows the calls that person placed. Ann blocks Ben, whom she rang, and Cat, who rang
  // her, and both calls end. Ben's ring to Cat does not involve Ann and goes on.
  expect(await Promise.all([ann, ben, cat].map(statusesFrom))).toEqual([["ended"], ["ringing"], ["ended"]]);
});

test("a ring that begins while its caller is being blocked ends with that", async () => {
  const [caller, callee] = await threeUsers();
  await introduce(caller, callee);
  // The ring is inserted but not yet committed while the block arrives on another connection.
  // Polling until something waits for this transaction makes sure that the two really overlap.
  const blocking = await sql.begin(async (tx) => {
    await tx`select ${signedInAs(tx, caller.id)}`;
    await tx`insert into active_calls ${tx(ringingRow(caller, callee))}`;
    const blocked = block(callee, caller);
    await expect.poll(() => locksHeldUpBy(tx)).not.toHaveLength(0);
    // The promise is wrapped in an object because an async function would wait for a bare one. The
    // block waits for the commit and the commit would wait for the block, so neither would finish.
    return { blocked };
  });
  expect((await blocking.blocked).status).toBe(200);
  expect(await statusesFrom(caller)).toEqual(["ended"]);
});

test("a ring that nobody ends is over after a minute: no token, no answer", async () => {
  const [caller, other, callee] = await threeUsers();
  const [late, forgotten] = await Promise.all([ring(caller, callee), ring(other, callee)]);
  // Both rings are now past the minute, but no job has run yet, so the refused token and the
  // missed answer depend on the age alone.
  await sql`update active_calls set created_at = now() - interval '61 seconds' where callee_id = ${callee.id}`;

  const token = await callFunction(other.client, "agora-token", {
    channelName: forgotten.id,
    uid: 7,
  });
  expect(token.status).toBe(403);
  // Answering too late gives no error: the row comes back as missed instead of answered.
  expect((await answer(callee, late)).data).toMatchObject({ status: "missed" });
  await runJob("end-unanswered-rings");
  expect(await statusesFrom(other)).toEqual(["missed"]);
});

test("of two people who ring each other at once one does, and the other learns of that ring", async () => {
  const [ann, ben, stranger] = await threeUsers();
  const rings = await Promise.allSettled([ring(ann, ben), ring(ben, ann)]);
  const [placed] = rings.flatMap((one) => (one.status === "fulfilled" ? one.value : []));
  const [refused] = rings.flatMap((one) => (one.status === "rejected" ? one.reason : []));
  // The details carry the id of the ring that was placed, so the refused side can find that call.
  expect(refused).toMatchObject({ message: "rings_you", details: placed?.id });

  const [from, to] = placed?.caller_id === ann.id ? [ann, ben] : [ben, ann];
  // A stranger who pretends to be the one being rung gets a different error and so does not learn
  // that the ring exists.
  const forged = await stranger.client.from("active_calls").insert(ringingRow(to, from));
  expect(forged.error?.message).not.toBe("rings_you");

  // Nobody lends out their voice by calling back.
  await sql`update active_calls set call_type = 'avatar' where id = ${placed?.id ?? null}`;
  // For an avatar call the refusal stays, but without the id of the call to take up.
  await expect(ring(to, from)).rejects.toMatchObject({ message: "rings_you", details: "" });
  // Once the first ring is over a minute old it no longer stands in the way: ringing back
  // succeeds, and the old call is marked as missed.
  await sql`update active_calls set created_at = now() - interval '61 seconds' where id = ${placed?.id ?? null}`;
  await ring(to, from);
  expect(await statusesFrom(from)).toEqual(["missed"]);
});

test("of a callee's devices that accept at once, one gets the call", async () => {
  const [caller, callee] = await threeUsers();
  const call = await ring(caller, callee);
  const devices = Array.from({ length: 8 }, () => randomUUID());
  const accept = (answered_on: string) => update(callee, call, { status: "answered", answered_on });
  const answers = await Promise.all(devices.map(accept));
  // The set keeps each distinct device once. A single member means that all eight replies name the
  // same device; a reply without data would add undefined as a second one.
  const [winner, ...others] = new Set(answers.map(({ data }) => data?.answered_on));
  expect(devices).toContain(winner);
  expect(others).toEqual([]);
});
