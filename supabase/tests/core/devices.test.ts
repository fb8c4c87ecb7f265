/*
 * Checks through a running backend what clients may do with device_tokens and mobile_diagnostics:
 * who holds a push token, when it is dropped, and how much one user may send. Users and visitors
 * write through their own clients, under the row rules, while holdersOf looks over the direct SQL
 * connection and so finds rows that a client's select would hide. Tokens and event types are made
 * afresh for each test, so rows left by other tests don't disturb the counts.
 */
import { randomUUID } from "node:crypto";
import { decodeJwt } from "jose";
import { expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { createOperator } from "../../../local-backend/testing/features/admins.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * The conflict target is the pair of user and token, so saving the same token again updates the
 * user's row instead of failing. The third argument lets a test claim another user's id while
 * still writing with this user's client.
 */
const saveToken = (user: TestUser, token: string, user_id = user.id) =>
  user.client
    .from("device_tokens")
    .upsert({ user_id, token, platform: "ios" }, { onConflict: "user_id,token" });

/**
 * values() gives each row as an array, so flat() leaves a plain list of user ids. Comparing that
 * list checks both who holds the token and that nobody else does.
 */
async function holdersOf(token: string) {
  return (await sql`select user_id from device_tokens where token = ${token}`.values()).flat();
}

test("a push token is its holder's alone, and moves to the next user who saves it", async () => {
  const [first, next] = await Promise.all([createUser(), createUser()]);
  const token = randomUUID();
  await saveToken(first, token).throwOnError();
  await saveToken(first, token).throwOnError();

  expect((await next.client.from("device_tokens").select()).data).toEqual([]);
  // Row rules hide the row from this delete, which then matches nothing and reports no error. Only
  // the look at the holders below shows that the row survived.
  await next.client.from("device_tokens").delete().eq("token", token).throwOnError();
  expect((await saveToken(next, token, first.id)).error?.code).toBe("42501");
  expect(await holdersOf(token)).toEqual([first.id]);

  // This save does not conflict with the first user's row, as the user differs, so an upsert alone
  // would leave two holders. The list must hold the new one only.
  await saveToken(next, token).throwOnError();
  expect(await holdersOf(token)).toEqual([next.id]);
});

test("a token falls silent with the session that saved it last, whoever ends that", async () => {
  const user = await createUser();
  const [token, visitor] = [randomUUID(), visitorClient()];
  await saveToken(user, token).throwOnError();
  const { data } = await visitor.auth.signInWithPassword(user);
  // The same user saves the token from a second session, which makes that session the one whose
  // end counts.
  await saveToken({ ...user, client: visitor }, token).throwOnError();
  // Clearing session_id passes without an error, yet must not untie the token from its session:
  // the last check still expects it to go.
  await visitor.from("device_tokens").update({ session_id: null }).eq("token", token).throwOnError();

  await user.client.auth.signOut({ scope: "local" });
  expect(await holdersOf(token)).toEqual([user.id]);
  // The access token carries the session's id as a claim, and a client that never signed in can
  // end the session with it.
  const { session_id } = decodeJwt(String(data.session?.access_token));
  await visitorClient()
    .rpc("sign_out_sessions", { p_ids: [String(session_id)] })
    .throwOnError();
  expect(await holdersOf(token)).toEqual([]);
});

test("a token that several users save at once ends with one of them", async () => {
  const users = await Promise.all(Array.from({ length: 4 }, () => createUser()));
  for (const token of Array.from({ length: 5 }, () => randomUUID())) {
    // No save may fail, and one row must remain. Five tokens give the four overlapping saves
    // several chances to collide.
    await Promise.all(users.map((user) => saveToken(user, token).throwOnError()));
    expect(await holdersOf(token)).toHaveLength(1);
  }
});

test("a user registers a few dozen devices a day, and the same one at every start", async () => {
  const user = await createUser();
  for (let start = 0; start < 3; start += 1) {
    // Tokens are built from the user's id and a counter, so the second and third rounds meet the
    // 30 rows of the first and add none.
    const tokens = Array.from({ length: 30 }, (_, device) => `${user.id}-${device}`);
    const rows = tokens.map((token) => ({ user_id: user.id, token, platform: "ios" }));
    await user.client.from("device_tokens").upsert(rows, { onConflict: "user_id,token" }).throwOnError();
  }
  // Thirty new tokens would take the user from 30 rows to 60, which is past the daily limit.
  const more = Array.from({ length: 30 }, () => ({ user_id: user.id, token: randomUUID(), platform: "ios" }));
  expect((await user.client.from("device_tokens").insert(more)).error?.message).toBe("RATE_LIMITED");
});

test("anyone sends a bounded report in their own name, and only administrators read it", async () => {
  const [user, admin] = await Promise.all([createUser(), createOperator()]);
  const visitor = visitorClient();
  const event_type = randomUUID();

  // Each case names the sender, the report and the expected error code, where undefined means
  // accepted. 42501 is a refused permission and 23514 a failed check constraint. The longest
  // accepted message has 1000 characters of three bytes each, so the limit counts characters, not
  // bytes.
  for (const [client, report, refusal] of [
    [visitor, {}, undefined],
    [user.client, { user_id: user.id, message: "错".repeat(1000), stack: "s".repeat(6000) }, undefined],
    [visitor, { user_id: user.id }, "42501"],
    [user.client, { user_id: admin.id }, "42501"],
    [visitor, { message: "m".repeat(1001) }, "23514"],
    [visitor, { stack: "s".repeat(6001) }, "23514"],
    [visitor, { context: { filler: "c".repeat(20_000) } }, "23514"],
  ] as const) {
    const { error } = await client.from("mobile_diagnostics").insert({ event_type, ...report });
    expect(error?.code).toBe(refusal);
  }

  const read = ({ client }: TestUser) =>
    client.from("mobile_diagnostics").select("id").eq("event_type", event_type);
  expect((await read(user)).data).toEqual([]);
  // Two of the seven reports were accepted, so two rows must be there.
  expect((await read(admin)).data).toHaveLength(2);
});

test("a day's reports have a size, however many rows one request holds", async () => {
  const { client } = await createUser();
  const report = { event_type: randomUUID(), stack: "s".repeat(6000) };
  // One request of 100 reports carries 600,000 characters of stack and passes; a second would
  // bring the day to 1,200,000.
  const send = (count: number) => client.from("mobile_diagnostics").insert(Array(count).fill(report));

  expect((await send(100)).error).toBeNull();
  expect((await send(100)).error?.message).toBe("RATE_LIMITED");
});
