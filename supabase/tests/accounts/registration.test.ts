import { randomInt } from "node:crypto";
import { describe, expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { latestMessage, messagesTo } from "../../../local-backend/testing/outbox.ts";
import { canSignIn } from "../../../local-backend/testing/recovery.ts";
import { createUser, newAddress, type TestUser } from "../../../local-backend/testing/users.ts";

const nationalNumber = () => `4${randomInt(10_000_000, 100_000_000)}`;

async function signUp(email: string, data: object = {}) {
  const client = visitorClient();
  const signedUp = await client.auth.signUp({ email, password: "secret-1", options: { data } });
  return { client, session: signedUp.data.session };
}

describe("register-user", () => {
  const register = (user: TestUser, referralCode: string) =>
    callFunction(user.client, "register-user", { referralCode });
  const referrerOf = async ({ id }: TestUser) =>
    (await sql`select referrer_id from users where user_id = ${id}`)[0]?.referrer_id;

  test("sets the referrer once, ignoring unknown, own and circular codes", async () => {
    const [top, middle, bottom] = await Promise.all([createUser(), createUser(), createUser()]);
    await register(middle, `Zumi:${top.zumiNumber}`);
    await register(bottom, middle.zumiNumber);
    await register(bottom, top.zumiNumber);
    for (const code of ["nobody", top.zumiNumber, bottom.zumiNumber]) {
      expect((await register(top, code)).body).toEqual({ data: { zumi_number: top.zumiNumber } });
    }
    expect(await Promise.all([top, middle, bottom].map(referrerOf))).toEqual([null, top.id, middle.id]);
  });

  test("users who name each other at the same moment close no circle", async () => {
    const [a, b] = await Promise.all([createUser(), createUser()]);
    await Promise.all([register(a, b.zumiNumber), register(b, a.zumiNumber)]);
    expect([await referrerOf(a), await referrerOf(b)].filter(Boolean)).toHaveLength(1);
  });

  test("takes the user and the phone from the token", async () => {
    const [victim, inviter] = await Promise.all([createUser(), createUser()]);
    const phone = `+61${nationalNumber()}`;
    const client = visitorClient();
    await client.auth.signInWithOtp({ phone });
    const { data } = await client.auth.verifyOtp({
      phone,
      type: "sms",
      token: (await latestMessage(phone)).code,
    });

    await callFunction(client, "register-user", {
      userId: victim.id,
      phone: "+15550100",
      referralCode: inviter.zumiNumber,
    });

    expect(await referrerOf(victim)).toBeNull();
    expect(
      await sql`
      select phone, phone_verified, account_status, referrer_id
      from users join private.user_phones using (user_id) where user_id = ${data.user?.id ?? null}`,
    ).toEqual([{ phone, phone_verified: true, account_status: "active", referrer_id: inviter.id }]);
  });
});

describe("check-verification-status", () => {
  const UNVERIFIED = { verified: false, account_status: "pending_verification" };
  const statusOf = async (email?: string, client = visitorClient()) =>
    (await callFunction(client, "check-verification-status", { email })).body.data;

  test("an address looks unknown until its link is followed", async () => {
    const email = newAddress();
    expect(await statusOf(email)).toEqual(UNVERIFIED);
    await signUp(email);
    expect(await statusOf(email)).toEqual(UNVERIFIED);
    await fetch((await latestMessage(email)).link, { redirect: "manual" });
    expect(await statusOf(email.toUpperCase())).toEqual({ verified: true, account_status: "active" });
  });

  test("a biometric sign-up is active at once, but its address does not count as proved", async () => {
    const email = newAddress();
    const { client, session } = await signUp(email, { signup_method: "biometric" });
    expect(session).not.toBeNull();
    await client.auth.updateUser({ data: { signup_method: null } });

    expect(await statusOf(undefined, client)).toEqual({ verified: false, account_status: "active" });
    expect(await statusOf(email)).toEqual(UNVERIFIED);
    expect(await messagesTo(email)).toEqual([]);
  });
});

describe("a one-tap sign-up with someone else's address", () => {
  async function proveByCode(email: string) {
    const client = visitorClient();
    await client.auth.signInWithOtp({ email });
    await client.auth.verifyOtp({ email, type: "email", token: (await latestMessage(email)).code });
    return client;
  }

  async function proveByResetLink(email: string) {
    const client = visitorClient();
    await client.auth.resetPasswordForEmail(email);
    const reply = await fetch((await latestMessage(email)).link, { redirect: "manual" });
    const tokens = new URLSearchParams(new URL(reply.headers.get("location") ?? "").hash.slice(1));
    await client.auth.refreshSession({ refresh_token: tokens.get("refresh_token") ?? "" });
    return client;
  }

  test.each([proveByCode, proveByResetLink])("loses every way in to the owner, once (%$)", async (prove) => {
    const email = newAddress();
    const { client: squatter } = await signUp(email, { signup_method: "biometric" });
    // Asking for a mail proves nothing.
    await visitorClient().auth.signInWithOtp({ email });
    expect(await canSignIn(email, "secret-1")).toBe(true);
    await expect(
      sql`update auth.users set phone = ${nationalNumber()} where email = ${email}`,
    ).rejects.toThrow(/Prove/);
    const allowAnotherMail = () =>
      sql`delete from auth.challenges where user_id = (select id from auth.users where email = ${email})`;
    await allowAnotherMail();

    const owner = await prove(email);
    expect((await squatter.auth.getUser()).error).not.toBeNull();
    expect(await canSignIn(email, "secret-1")).toBe(false);
    expect((await callFunction(visitorClient(), "ai-recover-quiz", { identifier: email })).status).toBe(403);
    expect((await callFunction(owner, "check-verification-status", {})).body.data.verified).toBe(true);

    await owner.auth.updateUser({ password: "the owner's" });
    await allowAnotherMail();
    await prove(email);
    expect(await canSignIn(email, "the owner's")).toBe(true);
  });
});

describe("resolve-login-identifier", () => {
  const resolve = (identifier: string, client = visitorClient()) =>
    callFunction(client, "resolve-login-identifier", { identifier });
  const emailOf = async (identifier: string) => (await resolve(identifier)).body.data.email;

  test("matches a Zumi number, then a verified phone, then the phone of a biometric sign-up", async () => {
    const [user, national] = [await createUser(), nationalNumber()];
    const synthetic = `61${national}@biometric.zumi.invalid`;
    await signUp(synthetic, { signup_method: "biometric" });
    expect(await emailOf(`+61 ${national}`)).toBe(synthetic);

    await sql`select private.record_verified_phone(${user.id}, ${`+61${national}`})`;
    for (const identifier of [
      user.zumiNumber,
      `Zumi:${user.zumiNumber}`,
      `+61 (${national})`,
      `0${national}`,
    ]) {
      expect(await emailOf(identifier), identifier).toBe(user.email);
    }
    for (const identifier of [`+${user.zumiNumber}`, national.slice(2), `x${user.zumiNumber}`, "%", ""]) {
      expect(await emailOf(identifier), identifier).toBeNull();
    }
  });

  test("a visitor cannot count through the numbers", async () => {
    const client = visitorClient();
    const replies = await Promise.all(Array.from({ length: 21 }, () => resolve("21150000000", client)));
    expect(replies.filter(({ status }) => status === 429)).toHaveLength(1);
  });
});
