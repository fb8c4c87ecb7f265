/*
 * Drives the client's fingerprint sign-in, device binding and one-tap sign-up against the local
 * backend, with the secret store and the WebAuthn calls replaced by in-memory versions. A typical
 * test binds an account through bindBiometric or signUpWithBiometric, signs out locally, and
 * expects signInWithBiometric to return the same account. SQL puts accounts and sessions into
 * states that are slow or awkward to reach otherwise, such as having no password or an old
 * session. The tests share the secrets map, the reader's settings and the list of bound accounts.
 * The secrets and the list are cleared before each test, but the reader is not, so a test that
 * changes it has to set it back.
 */
import "./device.ts";
import { randomInt } from "node:crypto";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { boundAccounts, isBiometricLoginEnabled, keepBoundAccounts } from "@/accounts/biometric/availability";
import { bindBiometric, signInWithBiometric, unbindBiometric } from "@/accounts/biometric/biometric";
import { learnPassword } from "@/accounts/biometric/deviceBinding";
import { chooseOwnPassword, lacksOwnPassword } from "@/accounts/biometric/ownPassword";
import { whoseSignIn } from "@/accounts/biometric/whose";
import { changePassword } from "@/accounts/recovery/api";
import { signUpWithBiometric } from "@/accounts/register/biometricSignup";
import { missedRegistration } from "@/accounts/register/missedRegistration";
import { repeatRegistration } from "@/accounts/register/repeatRegistration";
import { currentSession } from "@/core/auth/session";
import { signOutLocal } from "@/core/auth/signOutLocal";
import { supabase } from "@/core/backend/client";
import { backend, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { canSignIn } from "../../../local-backend/testing/features/recovery.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { newAddress } from "../../../local-backend/testing/users.ts";
import { signIn } from "./signIn.ts";

/**
 * Vitest lifts vi.mock above the imports, so the map its factory uses has to be hoisted too.
 * Clearing it makes the device forget its passwords, as if it were another one.
 */
const secrets = vi.hoisted(() => new Map<string, string>());
vi.mock("@/platform/secretStore", () => ({
  secretStore: {
    // A map gives undefined for an unknown name, which is turned into null here.
    get: async (name: string) => secrets.get(name) ?? null,
    set: async (name: string, secret: string) => secrets.set(name, secret),
    remove: async (name: string) => secrets.delete(name),
  },
}));
/**
 * A promise in recognises holds the prompt open: one that never settles is a user who walked away
 * from it.
 */
const reader = vi.hoisted(() => ({ exists: true, recognises: true as boolean | Promise<boolean> }));
vi.mock("@/accounts/biometric/webAuthn", () => ({
  hasAuthenticator: async () => reader.exists,
  // The value is read when the prompt opens, so a later change of recognises does not release a
  // prompt that is already waiting. False leads to null, which is a refused fingerprint.
  createCredential: async () => ((await reader.recognises) ? { credentialId: crypto.randomUUID() } : null),
  // Resolves whatever the reader is set to, so recognises decides about binding a device but not
  // about signing in on one that is bound.
  assertCredential: async () => {},
}));

/**
 * Returns the account in the shape that signInWithBiometric resolves to, so that tests can compare
 * the two directly. The account is still signed in afterwards.
 */
async function signInAndBind() {
  const { email, id, password } = await signIn();
  expect(await bindBiometric({ email, id }, { loginEmail: email, password })).toBe(true);
  return { userEmail: email, userId: id };
}

// A URL has the href, origin and hostname that client code would read from a browser's location.
vi.stubGlobal("location", new URL(backend.appUrl));

beforeEach(() => {
  secrets.clear();
  keepBoundAccounts([]);
});

// No password is handed to bindBiometric here, so the sign-in after it works only if binding
// obtained one and stored it. The second round repeats this after unbinding, when the account
// already has a password that the device was told to forget.
test("an account without a password gets one that its device knows, also when it is bound again", async () => {
  const { email, id } = await signIn();
  await sql`update auth.users set encrypted_password = null where id = ${id}`;
  // As after a one-tap sign-up that failed, and a mailed code in its place.
  secrets.set(`zumi-unbound-sign-up.${email}`, "outdated");
  for (const _binding of ["first", "after unbinding"]) {
    expect(await bindBiometric({ email, id })).toBe(true);
    await signOutLocal();
    expect(await signInWithBiometric()).toEqual({ userEmail: email, userId: id });
    expect(await unbindBiometric()).toBe(true);
  }

  // The user is still signed in from the last round, which updateUser needs. Binding again without
  // naming the new password must leave it in force, as the sign-in below proves.
  await supabase.auth.updateUser({ password: "my-own-1" });
  await bindBiometric({ email, id });
  expect((await supabase.auth.signInWithPassword({ email, password: "my-own-1" })).error).toBeNull();
});

test("a device that is bound long after the sign-in learns the password at the next one, if there can be one", async () => {
  const { email, id } = await signIn();
  await sql`update auth.users set encrypted_password = null where id = ${id}`;
  // Moves the start of the session back, so that the sign-in counts as long ago. The device is
  // then bound without a secret: true, but nothing stored.
  await sql`update auth.sessions set created_at = now() - interval '16 minutes' where user_id = ${id}`;
  expect([await bindBiometric({ email, id }), secrets.size]).toEqual([true, 0]);

  // Mail to an address under .invalid cannot arrive, and the user never chose a password. There is
  // no later sign-in at which the device could learn one, so binding is refused.
  await sql`
    update auth.users set email = ${`${id}@biometric.zumi.invalid`}, raw_user_meta_data = '{"password_set_by_user": false}'
    where id = ${id}`;
  expect(await bindBiometric({ email, id })).toBe(false);
});

test("devices that are bound at the same time all get the password that holds", async () => {
  const { id, email, client } = await signIn();
  await sql`update auth.users set encrypted_password = null where id = ${id}`;
  const replies = await Promise.all([1, 2, 3].map(() => callFunction(client, "issue-device-password", {})));
  // The set merges equal passwords. The expected [true] therefore says two things: the three
  // replies carried one and the same password, and it signs in. Two different passwords would give
  // two outcomes.
  const passwords = new Set(replies.map(({ body }) => body.data.sign_in.password));
  const outcomes = await Promise.all([...passwords].map((password) => canSignIn(email, password)));
  expect(outcomes).toEqual([true]);
});

test("each account on a device has a sign-in of its own, which asks whose it is", async () => {
  const ann = await signInAndBind();
  // Binds Ann twice, which must not list her twice: the last sign-in of this test has nobody to
  // answer a question.
  await bindBiometric({ email: ann.userEmail, id: ann.userId });
  const wei = await signInAndBind();
  // Null is a user who dismisses the question. Wei comes last because the unbinding after the loop
  // applies to whoever is signed in then.
  for (const chosen of [ann, null, wei]) {
    await signOutLocal();
    // Not awaited yet, since it stays pending until the question is answered below.
    const signedIn = signInWithBiometric();
    await expect.poll(whoseSignIn.get).toBeTruthy();
    const question = whoseSignIn.get();
    question?.answer(question.accounts.find(({ userId }) => userId === chosen?.userId) ?? null);
    expect(await signedIn).toEqual(chosen);
  }
  expect(await unbindBiometric()).toBe(true);
  await signOutLocal();
  expect(await signInWithBiometric()).toEqual(ann);
});

// With an empty email, the digits of the phone number become the name part of the address under
// which the device lists the account.
test("an account that was opened by text is known on the device by its number", async () => {
  const { id } = await signIn();
  await bindBiometric({ email: "", id, phone: "61400000123" });
  expect(boundAccounts()).toMatchObject([{ userEmail: "61400000123@phone.zumi.invalid" }]);
});

test("a device whose storage is full is not bound, since it would not find its way back", async () => {
  const { email, id, password } = await signIn();
  // The mocked secret store does not use localStorage and still accepts writes, so what fails is
  // the part of the binding that is kept in localStorage.
  const full = vi.spyOn(localStorage, "setItem").mockImplementation(() => {
    throw new DOMException("The quota has been exceeded", "QuotaExceededError");
  });
  onTestFinished(() => full.mockRestore());
  expect(await bindBiometric({ email, id }, { loginEmail: email, password })).toBe(false);
});

test("an account that was handed over offers a code to its address, and is then bound again", async () => {
  const { userEmail, userId } = await signInAndBind();
  await signOutLocal();
  await sql`update auth.users set encrypted_password = null where id = ${userId}`;
  const onLocked = vi.fn();
  // The calls add up: one entry after the first attempt, two after the second. A first failure
  // that removed the binding would leave the second attempt without an address to report.
  for (let attempt = 1; attempt <= 2; attempt++) {
    expect(await signInWithBiometric(onLocked)).toBeNull();
    expect(onLocked.mock.calls).toEqual(Array(attempt).fill([userEmail]));
  }
});

test("a changed password replaces the remembered one, but another account's does not", async () => {
  const owner = await signInAndBind();
  // Nothing tells the device about this change, so its remembered password fails below until
  // learnPassword replaces it.
  await supabase.auth.updateUser({ password: "changed-1" });
  await signOutLocal();
  expect(await signInWithBiometric()).toBeNull();

  await learnPassword(owner.userId, { loginEmail: owner.userEmail, password: "changed-1" });
  // Comes after the owner's password, so that overwriting it by mistake would make the next
  // sign-in fail.
  await learnPassword(crypto.randomUUID(), { loginEmail: "x@y.z", password: "a stranger's" });
  expect(await signInWithBiometric()).toEqual(owner);
});

test("long after the sign-in, a bound device lets its user choose the first password, and learns it", async () => {
  const owner = await signInAndBind();
  await supabase.auth.updateUser({ data: { password_set_by_user: false } });
  await sql`update auth.sessions set created_at = now() - interval '16 minutes' where user_id = ${owner.userId}`;
  const user = (await currentSession())?.user;
  if (!user) throw new Error("Nobody is signed in");
  expect(lacksOwnPassword(user)).toBe(true);

  // The session is old by now, but the device still holds the password it was bound with.
  await chooseOwnPassword(user, "my-own-1");
  // As after a lost reply.
  expect((await changePassword("my-own-1")).error).toBeNull();
  expect(await canSignIn(owner.userEmail, "my-own-1")).toBe(true);
  expect((await currentSession())?.user.user_metadata).toMatchObject({ password_set_by_user: true });
  await signOutLocal();
  expect(await signInWithBiometric()).toEqual(owner);

  // The fingerprint sign-in above opened a new session, which has to be aged again. With neither a
  // recent sign-in nor a remembered password, the choice is refused.
  secrets.clear();
  await sql`update auth.sessions set created_at = now() - interval '16 minutes' where user_id = ${owner.userId}`;
  await expect(chooseOwnPassword(user, "another-1")).rejects.toThrow();
});

test("a one-tap sign-up goes on after a reload, and knows an address that waits for its mail", async () => {
  const signUp = (contact: string) =>
    signUpWithBiometric({ contactKind: "email", contact, typedPassword: "", displayName: "" });
  const [fresh, waiting] = [newAddress(), newAddress()];

  // A refused fingerprint leaves an account without a bound device. The same sign-up has to pick
  // it up again instead of reporting the address as taken.
  reader.recognises = false;
  expect(await signUp(fresh)).toEqual({ status: "not_bound" });
  reader.recognises = true;
  expect(await signUp(fresh)).toEqual({ status: "bound" });

  // Another client asks for a code, so the address has an account that is not confirmed yet and
  // cannot give a session.
  await visitorClient().auth.signInWithOtp({ email: waiting });
  expect(await signUp(waiting)).toEqual({ status: "no_session" });
});

test("nobody else on the device gets into an unbound account that has a password or an address", async () => {
  // The upper bound is exclusive, so the random part has eight digits each time, from 10000000 to
  // 99999999.
  const contact = `+61 4${randomInt(10_000_000, 100_000_000)}`;
  const signUp = (typedPassword: string) =>
    signUpWithBiometric({ contactKind: "phone", contact, typedPassword, displayName: "" });
  reader.recognises = false;
  expect(await signUp("my-own-1")).toEqual({ status: "not_bound" });
  reader.recognises = true;
  for (const guess of ["", "another-1"]) expect(await signUp(guess)).toEqual({ status: "taken" });
  expect(await signUp("my-own-1")).toEqual({ status: "bound" });

  const email = newAddress();
  const signUpWithAddress = () =>
    signUpWithBiometric({ contactKind: "email", contact: email, typedPassword: "", displayName: "" });
  // This sign-up never finishes, hence the void below. The poll waits until its account is signed
  // in, which happens before the prompt.
  reader.recognises = new Promise(() => {});
  void signUpWithAddress();
  await expect.poll(async () => (await currentSession())?.user.email).toBe(email);
  reader.recognises = true;
  // The page was left at the prompt and is opened again.
  await repeatRegistration();
  await signOutLocal();
  expect(await signUpWithAddress()).toEqual({ status: "taken" });
});

test("a number stays free where no fingerprint can be bound, and opens its account if the first request came late", async () => {
  const contact = `+61 4${randomInt(10_000_000, 100_000_000)}`;
  const signUp = () =>
    signUpWithBiometric({ contactKind: "phone", contact, typedPassword: "", displayName: "" });
  reader.exists = false;
  expect(await signUp()).toEqual({ status: "not_bound" });
  reader.exists = true;
  // As on another device.
  secrets.clear();

  // Holds back the first sign-up request and reports it as offline. The second attempt first lets
  // the held one through and waits for its reply, so it meets an account that its own earlier
  // request has just opened.
  const realFetch = fetch;
  let late: (() => Promise<Response>) | undefined;
  const line = vi.spyOn(globalThis, "fetch").mockImplementation(async (url, init) => {
    if (!String(url).includes("/signup")) return realFetch(url, init);
    if (late) {
      await late();
      return realFetch(url, init);
    }
    late = () => realFetch(url, init);
    throw new TypeError("offline");
  });
  onTestFinished(() => line.mockRestore());
  expect(await signUp()).toMatchObject({ status: "failed" });
  expect(await signUp()).toEqual({ status: "bound" });
});

test("whoever leaves the page at the fingerprint's prompt can bind the device later, and so sign in again", async () => {
  const phone = `+61 4${randomInt(10_000_000, 100_000_000)}`;
  reader.recognises = new Promise(() => {});
  void signUpWithBiometric({ contactKind: "phone", contact: phone, typedPassword: "", displayName: "" });
  // The account's address contains the bare digits of the number, so the plus sign and the space
  // are stripped before comparing.
  await expect.poll(async () => (await currentSession())?.user.email).toContain(phone.replace(/\D/g, ""));
  reader.recognises = true;

  const user = (await currentSession())?.user;
  if (!user) throw new Error("Nobody is signed in");
  expect(missedRegistration()).toBe(user.id);
  await sql`update auth.sessions set created_at = now() - interval '16 minutes' where user_id = ${user.id}`;
  expect(await bindBiometric(user)).toBe(true);
  await signOutLocal();
  expect(await signInWithBiometric()).toEqual({ userEmail: user.email, userId: user.id });
});

test("a second device that is bound does not lock out the phone that signed up with one tap", async () => {
  const contact = `+61 4${randomInt(10_000_000, 100_000_000)}`;
  await signUpWithBiometric({ contactKind: "phone", contact, typedPassword: "", displayName: "" });
  const user = (await currentSession())?.user;
  if (!user) throw new Error("Nobody is signed in");
  // Spreading the map copies its entries, which the clearing below would otherwise empty as well.
  const phone = { secrets: [...secrets], accounts: boundAccounts() };
  secrets.clear();
  // The second device is turned away, because a new password for it would make the one on the
  // phone useless.
  expect(await bindBiometric(user)).toBe(false);

  for (const [name, secret] of phone.secrets) secrets.set(name, secret);
  keepBoundAccounts(phone.accounts);
  await signOutLocal();
  expect(await signInWithBiometric()).toMatchObject({ userId: user.id });
});

test("a write that fails leaves the device bound as it was", async () => {
  const owner = await signInAndBind();
  const realFetch = fetch;
  // Fails requests for profiles and lets the others pass, so binding and unbinding break off
  // partway.
  const outage = vi
    .spyOn(globalThis, "fetch")
    .mockImplementation((url, init) =>
      String(url).includes("/user_profiles")
        ? Promise.reject(new TypeError("offline"))
        : realFetch(url, init),
    );
  onTestFinished(() => outage.mockRestore());

  expect(await unbindBiometric()).toBe(false);
  const { userEmail: email, userId: id } = owner;
  // The wrong credentials must not reach the secret store when the binding fails, or the owner's
  // later sign-in would use them.
  expect(await bindBiometric({ email, id }, { loginEmail: "x@y.z", password: "other" })).toBe(false);
  outage.mockRestore();
  await signOutLocal();
  // The network is back, but nobody is signed in, so unbinding still reports false and the binding
  // stays.
  expect(await unbindBiometric()).toBe(false);
  expect(await signInWithBiometric()).toEqual(owner);

  expect(await unbindBiometric()).toBe(true);
  expect([isBiometricLoginEnabled(), secrets.size, await signInWithBiometric()]).toEqual([false, 0, null]);
});
