/*
 * Checks two guards in the database against real clients: one for sessions that have ended, one
 * for accounts on hold. Both tests look at the error that comes back and then at the balances, so
 * a refusal that still moved money would fail them.
 */
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { introduce } from "../../../local-backend/testing/features/chats.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
  fund,
} from "../../../local-backend/testing/features/money.ts";
import { holdAccount } from "../../../local-backend/testing/features/recovery.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * A fresh key for each call keeps a later transfer from passing as a repeat of an earlier one.
 */
const transfer = (from: TestUser, to: TestUser) =>
  from.client.rpc("transfer_quon_atomic", {
    p_from_user_id: from.id,
    p_to_user_id: to.id,
    p_amount: 10,
    p_idempotency_key: crypto.randomUUID(),
  });

test("the token of an ended session moves no money and registers no device", async () => {
  const [user, other] = await Promise.all([createUserWithQuon(100), createUser()]);
  // The client still holds its access token, so only a look at the session itself can turn it
  // away.
  await sql`delete from auth.sessions where user_id = ${user.id}`;

  const attempts = await Promise.all([
    transfer(user, other),
    user.client.from("device_tokens").insert({ user_id: user.id, token: user.id, platform: "ios" }),
    user.client
      .from("user_profiles")
      .upsert({ user_id: user.id, webauthn_credential: { credentialId: "x" } }),
  ]);
  expect(attempts.map(({ error }) => error?.message)).toEqual(Array(3).fill("session_ended"));
  expect(await balanceOf(user)).toBe(100);
});

test("a held account receives and brings money home, but gives up nothing until the hold has run out", async () => {
  const [user, other] = await Promise.all([createUserWithQuon(100), createUserWithQuon(100)]);
  await introduce(user, other);
  await fund(user, 5, "USD");
  // The two legs, -1 and +1, cancel out within one currency. Unless a receiver is given, the money
  // stays with the user and only changes account.
  const post = (currency: string, from: string, to: string, receiver = user) => sql`
    select private.post_money(${crypto.randomUUID()}, array[
      (${user.id}, ${from}, ${currency}, -1, 'transfer_out'), (${receiver.id}, ${to}, ${currency}, 1, 'transfer_in')
    ]::private.money_leg[], null)`;
  // Has to come before the hold, which refuses this very move below. It leaves one dollar in
  // `held` to bring home later.
  await post("USD", "main", "held");
  await holdAccount(user);

  // Refused are both ways out to another person, and also the user's own move from `main` into
  // `held`. The way back and incoming transfers still work.
  await expect(post("USD", "main", "main", other)).rejects.toThrow("account_on_hold");
  await expect(post("USD", "held", "main", other)).rejects.toThrow("account_on_hold");
  await expect(post("USD", "main", "held")).rejects.toThrow("account_on_hold");
  await post("USD", "held", "main");
  expect((await transfer(other, user)).error).toBeNull();
  expect((await transfer(user, other)).error?.message).toBe("account_on_hold");

  // Ends the hold by moving its end to the present, so the transfer refused a moment ago now goes
  // through.
  await sql`update private.recovery_holds set held_until = now() where user_id = ${user.id}`;
  expect((await transfer(user, other)).error).toBeNull();
  await assertBooksBalance();
});
