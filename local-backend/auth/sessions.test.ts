import { decodeJwt, UnsecuredJWT } from "jose";
import { expect, test } from "vitest";
import { backend, serviceClient, sql, visitorClient } from "../testing/backend.ts";
import { createUser } from "../testing/users.ts";
import { createTokens } from "../tokens.ts";

type Tokens = { access_token: string; refresh_token: string };

async function anotherSession({ email, password }: { email: string; password: string }) {
  const { data, error } = await visitorClient().auth.signInWithPassword({ email, password });
  if (error) throw error;
  return data.session;
}

async function renew({ refresh_token }: Tokens) {
  const { data, error } = await visitorClient().auth.refreshSession({ refresh_token });
  if (!data.session) throw error;
  return data.session;
}

const isAlive = async ({ access_token }: Tokens) => !(await visitorClient().auth.getUser(access_token)).error;

test("a password signs in whatever the case of the address; wrong ones and strangers get one answer", async () => {
  const { id, email, password } = await createUser();
  const session = await anotherSession({ email: email.toUpperCase(), password });
  expect(decodeJwt(session.access_token)).toMatchObject({ sub: id, role: "authenticated", email });

  for (const attempt of [
    { email, password: "not-the-password" },
    { email: `nobody-${email}`, password },
    { email: "+61 412 345 678", password },
  ]) {
    await expect(anotherSession(attempt)).rejects.toMatchObject({ message: "Invalid login credentials" });
  }
});

test("forged, unsigned and expired tokens are refused, and so are the API keys", async () => {
  const { session } = await createUser();
  const claims = { ...decodeJwt(session.access_token), role: "authenticated" as const };
  const ours = await createTokens(backend.jwtSecret);
  const theirs = await createTokens("another secret, of the same quality");
  const codeFor = async (token: string) => (await visitorClient().auth.getUser(token)).error?.code;

  expect(await codeFor(await ours.sign(claims, 60))).toBeUndefined();
  for (const token of [
    await theirs.sign(claims, 60),
    new UnsecuredJWT(claims).encode(),
    await ours.sign(claims, -1),
    backend.anonKey,
    backend.serviceKey,
  ]) {
    expect(await codeFor(token)).toBe("bad_jwt");
  }
});

test("refresh tokens rotate; a lost reply is forgiven, an older token ends the session", async () => {
  const { session: first } = await createUser();
  const [, second] = await Promise.all([renew(first), renew(first)]);
  expect(second.refresh_token).not.toBe(first.refresh_token);
  const third = await renew(second);

  await expect(renew(first)).rejects.toMatchObject({ code: "refresh_token_already_used" });
  await expect(renew(third)).rejects.toMatchObject({ code: "refresh_token_not_found" });
  expect(await isAlive(third)).toBe(false);
});

test.for([
  { scope: "local", alive: [false, true] },
  { scope: "others", alive: [true, false] },
  { scope: "global", alive: [false, false] },
] as const)("signing out with the scope $scope", async ({ scope, alive }) => {
  const [user, bystander] = await Promise.all([createUser(), createUser()]);
  const sessions = [user.session, await anotherSession(user), bystander.session];
  await user.client.auth.signOut({ scope });
  expect(await Promise.all(sessions.map(isAlive))).toEqual([...alive, true]);
});

test("a new password must have a sound length and differ, and ends the other sessions", async () => {
  const user = await createUser();
  const other = await anotherSession(user);
  const { auth } = user.client;
  expect((await auth.updateUser({ password: "short" })).error?.code).toBe("weak_password");
  expect((await auth.updateUser({ password: "密".repeat(25) })).error?.code).toBe("validation_failed");
  expect((await auth.updateUser({ password: user.password })).error?.code).toBe("same_password");

  const { data } = await auth.updateUser({ password: "brand-new", data: { theme: "dark" } });
  expect(data.user?.user_metadata).toEqual({ display_name: user.displayName, theme: "dark" });
  expect([await isAlive(user.session), await isAlive(other)]).toEqual([true, false]);
  await expect(anotherSession(user)).rejects.toMatchObject({ code: "invalid_credentials" });
  await anotherSession({ ...user, password: "brand-new" });
});

test("only the service key may administer users", async () => {
  const { id, client } = await createUser();
  const asUser = await fetch(`${backend.url}/auth/v1/admin/users/${id}`, {
    headers: { authorization: `Bearer ${(await client.auth.getSession()).data.session?.access_token}` },
  });
  expect(asUser.status).toBe(403);
  expect((await visitorClient().auth.admin.deleteUser(id)).error?.code).toBe("not_admin");
});

test("an administrator reads, changes and deletes a user", async () => {
  const { admin } = serviceClient.auth;
  const [user, other] = await Promise.all([createUser(), createUser()]);
  expect((await admin.createUser({ email: user.email })).error?.code).toBe("email_exists");
  expect((await admin.updateUserById(user.id, { email: other.email })).error?.code).toBe("email_exists");

  await admin.updateUserById(user.id, { password: "set-by-admin", user_metadata: { display_name: null } });
  expect((await admin.getUserById(user.id)).data.user?.user_metadata).toEqual({});
  expect(await isAlive(user.session)).toBe(false);

  const session = await anotherSession({ ...user, password: "set-by-admin" });
  expect((await admin.deleteUser(user.id)).error).toBeNull();
  expect((await admin.getUserById(user.id)).error?.code).toBe("user_not_found");
  expect(await isAlive(session)).toBe(false);
});

test("a banned user neither signs in nor renews a session until the ban is lifted", async () => {
  const user = await createUser();
  const ban = (ban_duration: string) => serviceClient.auth.admin.updateUserById(user.id, { ban_duration });
  expect((await ban("24h")).error).toBeNull();
  await expect(anotherSession(user)).rejects.toMatchObject({ code: "user_banned" });
  await expect(renew(user.session)).rejects.toMatchObject({ code: "user_banned" });
  await ban("none");
  expect(await isAlive(await renew(user.session))).toBe(true);
});

test("deleting a user's session rows in SQL signs them out", async () => {
  const { id, session } = await createUser();
  await sql`delete from auth.sessions where user_id = ${id}`;
  expect(await isAlive(session)).toBe(false);
  await expect(renew(session)).rejects.toMatchObject({ code: "refresh_token_not_found" });
});

test("what is not supported is refused, not ignored", async () => {
  const { client } = await createUser();
  for (const { error } of [
    await client.auth.updateUser({ email: "other@example.com" }),
    await serviceClient.auth.admin.listUsers(),
  ]) {
    expect(error).toMatchObject({ status: 400, code: "validation_failed" });
  }
});
