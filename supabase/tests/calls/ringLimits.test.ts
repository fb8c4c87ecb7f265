import { expect, test } from "vitest";
import { runJob, sql } from "../../../local-backend/testing/backend.ts";
import { ring, ringingRow } from "../../../local-backend/testing/features/calls.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

const threeUsers = () => Promise.all([createUser(), createUser(), createUser()]);

async function statusesFrom({ id }: TestUser) {
  const calls = await sql`select status from active_calls where caller_id = ${id} order by status`;
  return calls.map(({ status }) => status);
}

const answer = ({ client }: TestUser, { id }: { id: string }) =>
  client.from("active_calls").update({ status: "answered" }).eq("id", id).select("status").single();

test("a caller has one ring at a time, and five unanswered ones a minute for one callee", async () => {
  const [caller, victim, friend] = await threeUsers();
  const flood = Array.from({ length: 500 }, () => ringingRow(caller, victim));
  expect((await caller.client.from("active_calls").insert(flood)).error?.message).toBe("too_many_rings");

  await Promise.allSettled(Array.from({ length: 8 }, () => ring(caller, victim)));
  expect(await statusesFrom(caller)).toEqual([...Array(4).fill("cancelled"), "ringing"]);

  for (let call = 0; call < 6; call++) await answer(friend, await ring(caller, friend));
  expect(await statusesFrom(caller)).not.toContain("ringing");
});

test("strangers together ring a callee ten times a minute, and keep no acquaintance out", async () => {
  const [[victim, friend, other], strangers] = await Promise.all([threeUsers(), threeUsers()]);
  await ring(victim, friend);

  const flood = strangers.flatMap((stranger) => Array.from({ length: 5 }, () => ring(stranger, victim)));
  const rung = (await Promise.allSettled(flood)).filter(({ status }) => status === "fulfilled");
  expect(rung).toHaveLength(10);
  await expect(ring(other, victim)).rejects.toMatchObject({ message: "too_many_rings" });
  await ring(friend, victim);
});

test("a ring that nobody ends is over after a minute: no token, no answer", async () => {
  const [caller, other, callee] = await threeUsers();
  const [late, forgotten] = await Promise.all([ring(caller, callee), ring(other, callee)]);
  await sql`update active_calls set created_at = now() - interval '61 seconds' where callee_id = ${callee.id}`;

  const token = await callFunction(other.client, "agora-token", {
    channelName: forgotten.channel_name,
    uid: 7,
  });
  expect(token.status).toBe(403);
  expect((await answer(callee, late)).data).toEqual({ status: "missed" });
  await runJob("end-unanswered-rings");
  expect(await statusesFrom(other)).toEqual(["missed"]);
});
