import { randomInt } from "node:crypto";
import { describe, expect, test } from "vitest";
import { newHome, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { canSignIn, signInByCode } from "../../../local-backend/testing/features/recovery.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { latestMessage, messagesTo } from "../../../local-backend/testing/outbox.ts";
import { enterCode, followLink } from "../../../local-backend/testing/signInCodes.ts";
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
    (await sql`select referrer_id from private.user_referrers where user_id = ${id}`)[0]?.referrer_id ?? null;

  test("sets the referrer once, ignoring unknown, own and circular codes", async () => {
    const [top, middle, bottom] = await Promise.all([createUser(), createUser(), createUser()]);
    // As some apps copy it, between invisible signs.
    await register(middle, `\u202aZumi：${top.zumiNumber}\u202c`);
    // As a messenger takes them for the end of the link.
    await register(bottom, `${middle.zumiNumber}，快来加入`);
    await register(bottom, top.zumiNumber);
    for (const code of ["nobody", top.zumiNumber, bottom.zumiNumber]) {
      expect((await register(top, code)).body).toMatchObject({ data: { zumi_number: top.zumiNumber } });
    }
    expect(await Promise.all([top, middle, bottom].map(referrerOf))).toEqual([null, top.id, middle.id]);
  });

  test("an invitation holds where the mail is opened, but an old account names no referrer", async () => {
    const [inviter, old, email] = [await createUser(), await createUser(), newAddress()];
    await signUp(email, { invite_code: inviter.zumiNumber });
    await callFunction(await signInByCode(email), "register-user", {});

    const planted = newAddress();
    await signUp(planted, { invite_code: inviter.zumiNumber, signup_key: "a stranger's" });
    await callFunction(await signInByCode(planted), "register-user", { signup_key: "the owner's" });

    await sql`update auth.users set email_confirmed_at = now() - interval '25 hours' where id = ${old.id}`;
    await register(old, inviter.zumiNumber);
    expect(
      await sql`
        select email from auth.users login join private.user_referrers on user_id = login.id
        where referrer_id = ${inviter.id}`,
    ).toEqual([{ email }]);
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
    const { data } = await enterCode(client, { phone }, (await latestMessage(phone)).code);

    await callFunction(client, "register-user", {
      userId: victim.id,
      phone: "+15550100",
      referralCode: inviter.zumiNumber,
    });

    expect(await referrerOf(victim)).toBeNull();
    expect(
      await sql`
      select phone, phone_verified, account_status, referrer_id
      from users join private.user_phones using (user_id) join private.user_referrers using (user_id)
      where user_id = ${data.user?.id ?? null}`,
    ).toEqual([{ phone, phone_verified: true, account_status: "active", referrer_id: inviter.id }]);
  });
});

describe("check-verification-status", () => {
  const UNVERIFIED = { verified: false, account_status: "pending_verification" };
  const statusOf = async (email?: string, client = visitorClient()) =>
    (await callFunction(client, "check-verification-status", { email })).body.data;

  test("an address looks unknown, except in the hour after its link is followed", async () => {
    const email = newAddress();
    expect(await statusOf(email)).toEqual(UNVERIFIED);
    await signUp(email);
    expect(await statusOf(email)).toEqual(UNVERIFIED);
    await followLink((await latestMessage(email)).link);
    expect(await statusOf(email.toUpperCase())).toEqual({ verified: true, account_status: "active" });
    await sql`update auth.users set email_confirmed_at = now() - interval '61 minutes' where email = ${email}`;
    expect(await statusOf(email)).toEqual(UNVERIFIED);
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

describe("the password of a sign-up, once the address is proved", () => {
  const MINE = "the prover's key";

  test.each([
    ["stands for the device that chose it", [MINE], true],
    ["does not stand when a stranger planted it", ["another key"], false],
    ["does not stand when the owner signed up after a stranger", ["another key", MINE], false],
    ["does not stand without a key", [undefined], false],
  ])("%s", async (_name, keys, stands) => {
    const email = newAddress();
    for (const signup_key of keys) await signUp(email, { signup_key });
    const owner = await signInByCode(email);
    expect(await canSignIn(email, "secret-1")).toBe(false);

    const { body } = await callFunction(owner, "register-user", { signup_key: MINE });
    expect([body.data.has_password, await canSignIn(email, "secret-1")]).toEqual([stands, stands]);
  });
});

describe("a one-tap sign-up with someone else's address", () => {
  async function proveByResetLink(email: string) {
    const client = visitorClient();
    await client.auth.resetPasswordForEmail(email);
    await followLink((await latestMessage(email)).link, client);
    return client;
  }

  test.each([signInByCode, proveByResetLink])("loses every way in to the owner, once (%$)", async (prove) => {
    const email = newAddress();
    const { client: squatter, session } = await signUp(email, { signup_method: "biometric" });
    await sql`select private.record_verified_phone(${session?.user.id ?? null}, ${`+61${nationalNumber()}`})`;
    await sql`select private.set_secondary_password(${session?.user.id ?? null}, 'the squatter''s')`;
    // Asking for a mail proves nothing.
    await visitorClient().auth.signInWithOtp({ email });
    expect(await canSignIn(email, "secret-1")).toBe(true);
    const allowAnotherMail = () =>
      sql`delete from auth.challenges where user_id = (select id from auth.users where email = ${email})`;
    await allowAnotherMail();

    const owner = await prove(email);
    expect((await squatter.auth.getUser()).error).not.toBeNull();
    expect(await canSignIn(email, "secret-1")).toBe(false);
    const [number] = await sql`
      select zumi_number as identifier from users join auth.users on id = user_id where email = ${email}`;
    expect((await callFunction(visitorClient(), "ai-recover-quiz", number)).status).toBe(404);
    expect(
      await sql`
        select phone, password_hash, phone_verified, kyc_level
        from users left join private.user_phones using (user_id)
        left join admin_secondary_passwords using (user_id)
        where user_id = ${session?.user.id ?? null}`,
    ).toEqual([{ phone: null, password_hash: null, phone_verified: false, kyc_level: 0 }]);
    expect((await callFunction(owner, "check-verification-status", {})).body.data.verified).toBe(true);

    await owner.auth.updateUser({ password: "the owner's" });
    await allowAnotherMail();
    await prove(email);
    expect(await canSignIn(email, "the owner's")).toBe(true);
  });
});

test.each([
  ["phone", nationalNumber],
  ["email", newAddress],
] as const)(
  "nobody who borrowed a session adds a %s of their own, but an administrator does",
  async (column, fresh) => {
    const { id } = await createUser();
    const change = `${column}_change`;
    const store = (values: object) => sql`update auth.users set ${sql(values)} where id = ${id}`;
    // As the sign-in service writes the table. A second one may have been asked for while the first is proved.
    await store({ [change]: fresh() });
    await expect(store({ [column]: fresh(), [change]: "" })).rejects.toThrow(/do not change/);
    await store({ [column]: fresh() });
  },
);

test("nobody who borrowed a session leaves with a password or another session", async () => {
  const email = newAddress();
  await signUp(email, { signup_key: "the borrower's" });
  const client = await signInByCode(email);
  const openSecond = (by: typeof client) => callFunction(by, "open-second-session", {});
  const age = (minutes: number) => sql`
    update auth.sessions set created_at = created_at - ${minutes} * interval '1 minute'
    where user_id = (select id from auth.users where email = ${email})`;
  // A password proves no mailbox, and the sign-in by mail frees an account that is held.
  expect((await openSecond((await createUser()).client)).status).toBe(400);
  await age(10);
  const second = visitorClient();
  const [{ user_id }] = await sql<[{ user_id: string }]>`
    update private.sign_in_facts set last_user_agent = 'a browser'
    where user_id = (select id from auth.users where email = ${email}) returning user_id`;
  await second.auth.setSession((await openSecond(client)).body.data);
  expect((await second.auth.getUser()).data.user?.id).toBe(user_id);
  // The recovery quiz asks for it.
  expect(await sql`select last_user_agent from private.sign_in_facts where user_id = ${user_id}`).toEqual([
    { last_user_agent: "a browser" },
  ]);

  await age(6);
  await client.auth.refreshSession();

  const issued = await callFunction(client, "issue-device-password", {});
  const claimed = await callFunction(client, "register-user", { signup_key: "the borrower's" });
  const chosen = await client.auth.updateUser({ password: "chosen-1" });
  // The second is as old as the first.
  const opened = [await openSecond(client), await openSecond(second)].map(({ status }) => status);
  expect([issued.body.data, claimed.body.data.has_password, chosen.error?.status, opened]).toEqual([
    { sign_in: null },
    false,
    500,
    [400, 400],
  ]);
  expect(await canSignIn(email, "chosen-1")).toBe(false);
});

test("a password planted with someone else's phone ends when they prove the number", async () => {
  const phone = `61${nationalNumber()}`;
  const auth = () => visitorClient().auth;
  // As the hosted sign-in service does for a sign-up by phone, which the local host does not take.
  const [planted] = await sql`
    insert into auth.users (phone, encrypted_password, raw_user_meta_data)
    values (${phone}, extensions.crypt('secret-1', extensions.gen_salt('bf', 5)), '{"signup_method": "biometric"}')
    returning email_confirmed_at, phone_confirmed_at`;
  expect(planted).toEqual({ email_confirmed_at: null, phone_confirmed_at: null });

  await auth().signInWithOtp({ phone });
  const { code } = await latestMessage(`+${phone}`);
  expect((await enterCode(visitorClient(), { phone }, code)).error).toBeNull();
  expect((await auth().signInWithPassword({ phone, password: "secret-1" })).error?.code).toBe(
    "invalid_credentials",
  );
});

describe("resolve-login-identifier", () => {
  const resolve = (identifier: string, client = visitorClient(), password?: string) =>
    callFunction(client, "resolve-login-identifier", { identifier, password });
  const emailOf = async (identifier: string, password: string) =>
    (await resolve(identifier, visitorClient(), password)).body.data.email;

  test("matches a Zumi number, then a verified phone, then the phone of a biometric sign-up", async () => {
    const [user, national] = [await createUser(), nationalNumber()];
    const synthetic = `61${national}@biometric.zumi.invalid`;
    await signUp(synthetic, { signup_method: "biometric" });
    for (const typed of [`+61 ${national}`, `0${national}`, national]) {
      expect(await emailOf(typed, "secret-1"), typed).toBe(synthetic);
    }

    await sql`select private.record_verified_phone(${user.id}, ${`+61${national}`})`;
    for (const identifier of [
      user.zumiNumber,
      `Zumi:${user.zumiNumber}`,
      `+61 (${national})`,
      `0${national}`,
      `0061 ${national}`,
      `+61 (0)${national}`,
      // As a phone book copies it.
      `\u202a+61 ${national}\u202c`,
    ]) {
      expect(await emailOf(identifier, user.password), identifier).toBe(user.email);
    }
    // A couple may share a phone, and each know their own password.
    expect(await emailOf(`0${national}`, "secret-1")).toBe(synthetic);
    for (const identifier of [`+${user.zumiNumber}`, national.slice(2), `x${user.zumiNumber}`, "%", ""]) {
      expect((await resolve(identifier)).body, identifier).toEqual({ data: { exists: false } });
    }

    const vanity = `00${national}`;
    await sql`update users set zumi_number = ${vanity} where user_id = ${user.id}`;
    expect(await emailOf(vanity, user.password)).toBe(user.email);
  });

  test("without the password it tells only the masked address, and the server sends the reset mail", async () => {
    const [user, stranger] = await Promise.all([createUser(), createUser()]);
    for (const password of [undefined, "", stranger.password]) {
      expect((await resolve(user.zumiNumber, stranger.client, password)).body).toEqual({
        data: { exists: true, synthetic: false, masked_email: "us***********@example.com" },
      });
    }
    const ask = () => callFunction(stranger.client, "send-reset-link", { identifier: user.zumiNumber });
    expect([await ask(), await ask()]).toMatchObject([{ body: { ok: true } }, { status: 429 }]);
    expect((await latestMessage(user.email)).link).toContain("reset-password");
  });

  test("an e-mail address is answered in the same way whether it has an account or not", async () => {
    const { email, password } = await createUser();
    for (const identifier of [email, email.replace("@", "＠"), newAddress()]) {
      expect((await resolve(identifier, visitorClient(), password)).body).toEqual({
        data: { exists: false },
      });
      expect(await callFunction(visitorClient(), "send-reset-link", { identifier })).toMatchObject({
        status: 404,
      });
    }
  });

  test("wrong passwords are limited per account, and a guesser with many networks has one more try", async () => {
    async function refusedOfTwelve(knowsPassword: boolean, network: () => number) {
      const [{ id, password }, home] = [await createUser(), newHome()];
      const attempt = () =>
        sql`select private.try_password(
          ${id}, ${knowsPassword ? password : "guess"}, ${home(network())["x-forwarded-for"]})`;
      const tries = await Promise.allSettled(Array.from({ length: 12 }, attempt));
      return tries.filter(({ status }) => status === "rejected").length;
    }
    let network = 0;
    expect(await refusedOfTwelve(true, () => 1)).toBe(0);
    expect(await refusedOfTwelve(false, () => 1)).toBe(1);
    expect(await refusedOfTwelve(false, () => network++)).toBe(1);
  });

  test("whoever uses up a number's tries keeps neither another address nor its user's own out", async () => {
    const { zumiNumber, email, password } = await createUser();
    const phone = visitorClient();
    await phone.auth.signInWithPassword({ email, password });
    const guess = () => resolve(zumiNumber, visitorClient(), "guess");
    await Promise.all(Array.from({ length: 12 }, guess));

    const elsewhere = visitorClient();
    const attempts = [
      [elsewhere, "mistyped"],
      [elsewhere, password],
      [visitorClient(), password],
      [phone, "mistyped"],
      [phone, password],
    ] as const;
    const replies = [];
    for (const [client, typed] of attempts) replies.push(await resolve(zumiNumber, client, typed));
    expect(replies.map(({ status, body }) => body.data?.email ?? status)).toEqual([
      200,
      429,
      email,
      200,
      email,
    ]);
  });

  test("a visitor cannot count through the numbers", async () => {
    const client = visitorClient();
    const replies = await Promise.all(Array.from({ length: 61 }, () => resolve("21150000000", client)));
    expect(replies.filter(({ status }) => status === 429)).toHaveLength(1);
  });
});
