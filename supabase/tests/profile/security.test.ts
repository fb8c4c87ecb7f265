/*
 * Exercises the admin's secondary password and the stopping of My AI through the functions that a
 * client calls. Direct sql prepares what a test cannot wait for or reach as a user, such as an
 * older sign-in or money already moved to the AI wallet. Once all tests here have run, the books
 * are checked as a whole, so a test that moves money must post both legs.
 */
import { afterAll, expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { grantAdminRole } from "../../../local-backend/testing/features/admins.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
  freezeWallet,
  signContract,
} from "../../../local-backend/testing/features/money.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

afterAll(assertBooksBalance);

test("a first secondary password needs no old one, a change does, and wrong tries lock it", async () => {
  const user = await createUser();
  await grantAdminRole(user);
  // Gives the error code, or undefined when the change went through.
  const change = async (old_password: string, new_password: string) =>
    (await callFunction(user.client, "admin-password-change", { old_password, new_password })).body.error
      ?.code;

  expect(await change("", "12345")).toBe("VALIDATION_ERROR");
  // Ages the user's sessions, because a first password is accepted only soon after signing in: 16
  // minutes is too long ago, 1 minute is not.
  const signIn = (since: string) =>
    sql`update auth.sessions set created_at = now() - ${since}::interval where user_id = ${user.id}`;
  await signIn("16 minutes");
  expect(await change("", "a borrower's")).toBe("sign_in_too_old");
  await signIn("1 minute");
  // The second round repeats a request that has already taken effect. An empty old password passes
  // there only because the new one equals the one set; with "stolen" below it is refused.
  for (const _ of ["once", "after a lost reply"]) expect(await change("", "first!")).toBeUndefined();
  expect(await change("first!", "second")).toBeUndefined();
  expect((await callFunction(user.client, "admin-auth-verify", { password: "second" })).status).toBe(200);

  // Five wrong tries, the former password among them, are each answered as wrong; after them even
  // the right one is refused.
  for (const guess of ["", "first!", "a", "b", "c"])
    expect(await change(guess, "stolen")).toBe("wrong_old_password");
  expect(await change("second", "third!")).toBe("locked");
});

test("stopping My AI returns its money once, also from a frozen wallet, and ends all that it acts with", async () => {
  const user = await createUserWithQuon(50);
  await signContract(user);
  // Moves 12.5 of the 50 to the AI wallet in two legs that sum to zero, leaving 37.5 in the main
  // one.
  await sql`
    select private.post_money(${`test:${user.id}`}, array[
      private.quon_leg(${user.id}, 'main', -12.5, 'transfer_to_ai'), private.quon_leg(${user.id}, 'ai', 12.5, 'transfer_in')
    ], ('ai_execution_wallets', ${user.id}::uuid, null)::private.money_reference)`;
  await sql`
    insert into ai_authorizations (user_id, per_call_cap_quon, daily_cap_quon, monthly_cap_quon, scope_apps)
    values (${user.id}, 1, 1, 1, '{*}')`;
  await sql`
    insert into async_tasks (user_id, conversation_id, task_type, request_payload)
    values (${user.id}, private.find_or_create_personal_chat(${user.id}, 'my_ai'), 'video_generation', '{}')`;
  await freezeWallet(user);

  const kill = async () =>
    (await callFunction(user.client, "myai-kill", { reason: "user_request" })).body.drained;
  // Two simultaneous stops must not both pay out: one returns 12.5 and the other finds 0, in
  // either order.
  expect((await Promise.all([kill(), kill()])).sort()).toEqual([0, 12.5]);

  expect([await balanceOf(user), await balanceOf(user, "ai")]).toEqual([50, 0]);
  // Each row would be something still in force, so one left over from any of the four tables fails
  // the test.
  expect(
    await sql`
      select from ai_authorizations where user_id = ${user.id} and revoked_at is null
      union all select from ai_contracts where user_id = ${user.id} and revoked_at is null
      union all select from async_tasks where user_id = ${user.id} and ended_at is null
      union all select from ai_execution_wallets where user_id = ${user.id} and killed_at is null`,
  ).toHaveLength(0);
});

test("My AI is stopped also where its wallet had no row", async () => {
  const { client } = await createUser();
  expect((await callFunction(client, "myai-kill")).body).toEqual({ ok: true, drained: 0 });
  expect((await client.from("ai_execution_wallets").select("killed_at")).data).toEqual([
    { killed_at: expect.any(String) },
  ]);
});
