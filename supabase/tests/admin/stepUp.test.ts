/*
 * Checks the second password that administrators enter after signing in. The admin-auth-verify
 * function compares it and, if it is right, opens a row in admin_sessions, which other admin
 * functions and tables then require. The tests follow that session from its opening to sign-out,
 * and cover the cases in which none may open: another device, a revoked grant, no password set,
 * and too many wrong tries.
 */
import { expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { grantAdminRole, makeAdminWithPassword } from "../../../local-backend/testing/features/admins.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

const PASSWORD = "second secret";

const verify = (user: TestUser, password: string) =>
  callFunction(user.client, "admin-auth-verify", { password });
/**
 * Gives undefined when the password was accepted.
 */
const refusalOf = async (user: TestUser, password: string) => (await verify(user, password)).body.error?.code;
const sessionsOf = async (user: TestUser) =>
  (await user.client.from("admin_sessions").select("id, admin_tier")).data;

test("the right password opens a session in the grant's tier, and its hash stays hidden", async () => {
  const [admin, other] = await Promise.all([createUser(), createUser()]);
  await makeAdminWithPassword(admin, PASSWORD, { tier: "enterprise", scope_id: admin.id });

  const { body } = await verify(admin, PASSWORD);
  expect(await sessionsOf(admin)).toEqual([{ id: body.session_id, admin_tier: "enterprise" }]);

  const read = (user: TestUser, columns: string) =>
    user.client.from("admin_secondary_passwords").select(columns);
  expect((await read(admin, "user_id")).data).toEqual([{ user_id: admin.id }]);
  expect((await read(other, "user_id")).data).toEqual([]);
  // 42501 is PostgreSQL's code for insufficient privilege: the hash column is refused even on the
  // user's own row, which is otherwise readable.
  expect((await read(admin, "password_hash")).error?.code).toBe("42501");
});

test("it opens nothing on another device of the same user", async () => {
  const admin = await createUser();
  await makeAdminWithPassword(admin, PASSWORD);
  // A second sign-in gives the same user a separate login session, and the password is then
  // verified on the first one alone.
  const otherDevice = visitorClient();
  await otherDevice.auth.signInWithPassword(admin);
  await verify(admin, PASSWORD);

  const sees = async ({ client }: Pick<TestUser, "client">) => [
    (await client.from("admin_sessions").select()).data?.length,
    (await client.from("ai_vendors").select().limit(1)).data?.length,
    (await callFunction(client, "admin-list-delegates")).body.error,
    (await callFunction(client, "admin-config-update", { param_key: "none", new_value: 1 })).body.error,
  ];
  // The error unknown_key shows that the call got past the session check; the parameter "none"
  // does not exist, so nothing is changed.
  expect(await sees(admin)).toEqual([1, 1, undefined, "unknown_key"]);
  // Row rules hide the rows without an error, hence the zeros, while the functions refuse by name.
  expect(await sees({ client: otherDevice })).toEqual([0, 0, "no_session", "no_session"]);
});

test("signing out ends it", async () => {
  const admin = await createUser();
  await makeAdminWithPassword(admin, PASSWORD);
  await verify(admin, PASSWORD);
  // Read directly from the database, since the client can no longer ask once it has signed out.
  const open = () => sql`select id from admin_sessions where user_id = ${admin.id} and revoked_at is null`;
  expect(await open()).toHaveLength(1);
  await admin.client.auth.signOut();
  expect(await open()).toEqual([]);
});

test("neither a revoked grant nor a grant without a password opens one", async () => {
  const [revoked, unset] = await Promise.all([createUser(), createUser()]);
  await makeAdminWithPassword(revoked, PASSWORD, { revoked_at: new Date().toISOString() });
  await grantAdminRole(unset);
  for (const user of [revoked, unset]) {
    expect(await refusalOf(user, PASSWORD)).toMatch(/^(not_admin|no_password)$/);
    expect(await sessionsOf(user)).toEqual([]);
  }
});

test("five wrong tries lock the password for a while, even when they come at once", async () => {
  const admin = await createUser();
  await makeAdminWithPassword(admin, PASSWORD);

  const guesses = await Promise.all(
    Array.from({ length: 8 }, (_, guess) => refusalOf(admin, `guess ${guess}`)),
  );
  // The answers arrive in any order, so they are sorted first. Of eight simultaneous guesses
  // exactly five are judged and three meet the lock, so tries made in parallel are counted one by
  // one.
  expect(guesses.sort()).toEqual([...Array(3).fill("locked"), ...Array(5).fill("wrong_password")]);
  // While the lock lasts, the right password is refused too.
  expect(await refusalOf(admin, PASSWORD)).toBe("locked");
  expect(await sql`select severity, action_taken from anti_abuse_log where user_id = ${admin.id}`).toEqual([
    { severity: 3, action_taken: "locked" },
  ]);

  // Ends the lock at once instead of waiting for it to run out.
  await sql`update admin_secondary_passwords set locked_until = now() where user_id = ${admin.id}`;
  expect((await verify(admin, PASSWORD)).body).toHaveProperty("session_id");
});
