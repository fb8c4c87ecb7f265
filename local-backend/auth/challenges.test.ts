/*
 * Checks sign-up, one-time codes and reset links from the outside, through the auth client and an
 * outbox that holds what was sent. Tests make their own random addresses or users, so they can
 * share one database and run side by side. Nobody waits for pauses or expiry: ageMessages makes
 * what was sent to an address older. Most tests therefore follow one path: ask, read the latest
 * message, perhaps age it, then redeem it and look at the error code.
 */
import { randomInt, randomUUID } from "node:crypto";
import { describe, expect, test } from "vitest";
import { defaultSettings } from "../settings.ts";
import { backend, sql, visitorClient } from "../testing/backend.ts";
import { ageMessages, latestMessage, messagesTo } from "../testing/outbox.ts";
import { enterCode, followLink } from "../testing/signInCodes.ts";
import { createUser } from "../testing/users.ts";

const password = "a-good-password";
const newAddress = (domain = "example.com") => `${randomUUID()}@${domain}`;
const auth = () => visitorClient().auth;

describe("signing up with a password", () => {
  test("needs the mailed link, which works once", async () => {
    const email = newAddress();
    const page = `${backend.appUrl}/auth/verified`;
    const { data } = await auth().signUp({ email, password, options: { emailRedirectTo: page } });
    // One identity marks a new or still unproven account; the next test expects an empty list for
    // an address that is taken.
    expect(data).toMatchObject({ session: null, user: { identities: [{ provider: "email" }] } });
    expect((await auth().signInWithPassword({ email, password })).error?.message).toBe("Email not confirmed");

    const { link } = await latestMessage(email);
    // The token sits in the fragment, which browsers do not send to the server. The final dot
    // demands at least one character of it.
    expect(link).toMatch(new RegExp(`^${page}#token_hash=.`));
    expect((await followLink(link)).data.user?.email_confirmed_at).toBeTruthy();
    // The first visit marked the challenge as spent, so the update in spend finds no row the
    // second time.
    expect((await followLink(link)).error?.code).toBe("otp_expired");
  });

  test("a second time gives no identities, and neither reveals nor changes the account", async () => {
    const { id, email } = await createUser();
    const { data } = await auth().signUp({ email, password });
    expect(data).toMatchObject({ session: null, user: { identities: [] } });
    // The reply carries an id that is not the account's.
    expect(data.user?.id).not.toBe(id);
    // The password from the second attempt does not work, so the account kept its own.
    expect((await auth().signInWithPassword({ email, password })).error?.code).toBe("invalid_credentials");
  });

  test("while the address waits for its proof sends another mail, but not within a minute", async () => {
    const email = newAddress();
    // This creates the account unconfirmed and stores a "signup" challenge, the same row that
    // signUp needs next. Hence the refusal below.
    await auth().signInWithOtp({ email });
    const earlier = await latestMessage(email);
    expect((await auth().signUp({ email, password })).error?.code).toBe("over_email_send_rate_limit");

    // Exactly 60 is enough, because newChallenge accepts a sent_at equal to now minus the pause.
    await ageMessages(email, 60);
    const { data } = await auth().signUp({ email, password });
    expect(data).toMatchObject({ session: null, user: { identities: [{ provider: "email" }] } });
    // The new challenge overwrote the link hash in place, so the earlier link matches no row.
    expect((await followLink(earlier.link)).error?.code).toBe("otp_expired");
    expect((await followLink((await latestMessage(email)).link)).error).toBeNull();
    // The address is confirmed by now, so this is not email_not_confirmed: the password given to
    // the second sign-up was never stored.
    expect((await auth().signInWithPassword({ email, password })).error?.code).toBe("invalid_credentials");
  });

  test("can be resent after a minute, which voids the earlier link", async () => {
    const email = newAddress();
    await auth().signUp({ email, password });
    const earlier = await latestMessage(email);
    expect((await auth().resend({ type: "signup", email })).error).toMatchObject({
      status: 429,
      code: "over_email_send_rate_limit",
      message: expect.stringMatching(/after \d+ seconds/),
    });

    await ageMessages(email, 60);
    expect((await auth().resend({ type: "signup", email })).error).toBeNull();
    expect((await followLink(earlier.link)).error?.code).toBe("otp_expired");
    expect((await followLink((await latestMessage(email)).link)).error).toBeNull();
  });

  test("gives a session at once, and no mail, when a trigger confirms the user", async () => {
    const email = newAddress("trusted.example.com");
    // Never dropped: that would lock the table against the tests running alongside.
    await sql`
      create or replace function private.confirm_for_test() returns trigger language plpgsql as $$
      begin
        update auth.users set email_confirmed_at = now() where id = new.id;
        return null;
      end $$`;
    // The trigger stays behind for the other tests, so its condition limits it to this one domain.
    await sql`
      create or replace trigger confirm_for_test after insert on auth.users for each row
      when (new.email like '%@trusted.example.com') execute function private.confirm_for_test()`;
    expect((await auth().signUp({ email, password })).data.session?.user.email).toBe(email);
    expect(await messagesTo(email)).toEqual([]);
  });

  test.for(["VITE_SYNTHETIC_EMAIL_DOMAIN", "VITE_PHONE_EMAIL_DOMAIN"])(
    "sends no mail to %s",
    async (setting) => {
      // These domains come from the settings. The sign-up still has to succeed; just the outbox
      // stays empty.
      const email = newAddress(defaultSettings()[setting]);
      expect((await auth().signUp({ email, password })).error).toBeNull();
      expect(await messagesTo(email)).toEqual([]);
    },
  );
});

test.each(["email", "sms"] as const)(
  "a code by %s makes a confirmed account and is spent once",
  async (type) => {
    // The upper bound is exclusive, so ten digits follow 614. That makes 13, within the 6 to 15
    // that the phone schema allows.
    const to = type === "email" ? newAddress() : `+614${randomInt(1e9, 1e10)}`;
    const contact = type === "email" ? { email: to } : { phone: to };
    await auth().signInWithOtp(contact);
    expect((await auth().signInWithOtp(contact)).error?.code).toBe(`over_${type}_send_rate_limit`);

    const { code } = await latestMessage(to);
    const enter = () => enterCode(visitorClient(), contact, code);
    // Both attempts run at once, and the "not spent" condition lets one through. The loser has a
    // null session, which flatMap drops, so the list must hold exactly one.
    const sessions = (await Promise.all([enter(), enter()])).flatMap(({ data }) => data.session ?? []);
    expect(sessions).toMatchObject([{ user: { confirmed_at: expect.any(String) } }]);
  },
);

describe("a reset link", () => {
  async function resetLink(email: string, redirectTo = `${backend.appUrl}/reset-password`) {
    await auth().resetPasswordForEmail(email, { redirectTo });
    return (await latestMessage(email)).link;
  }

  // An emailed challenge lives for one hour and must expire later than now, so 59 minutes still
  // work and 60 do not. An undefined code means no error.
  test.for([
    [59, undefined],
    [60, "otp_expired"],
  ] as const)("after %i minutes gives the error %s", async ([minutes, code]) => {
    const { email } = await createUser();
    const link = await resetLink(email);
    await ageMessages(email, minutes * 60);
    expect((await followLink(link)).error?.code).toBe(code);
  });

  test("is not sent to a stranger, and the answer does not say so", async () => {
    const email = newAddress();
    expect((await auth().resetPasswordForEmail(email)).error).toBeNull();
    expect(await messagesTo(email)).toEqual([]);
  });

  test.for([
    "https://evil.example/",
    "//evil.example",
    "APP@evil.example/",
    "blob:APP/x",
    "javascript:alert(1)",
  ])("never leads to %s", async (target) => {
    const link = await resetLink((await createUser()).email, target.replace("APP", backend.appUrl));
    // The fallback is the app's root, directly followed by the fragment with the token.
    expect(link.startsWith(`${backend.appUrl}/#`)).toBe(true);
  });
});

test("the database holds no password, code or token in the clear", async () => {
  const { id, email, password, session } = await createUser();
  await auth().signInWithOtp({ email });
  const { link } = await latestMessage(email);
  const rows = await sql`
    select u.encrypted_password, c.code_hash, c.link_hash, t.token_hash
    from auth.users u
    join auth.challenges c on c.user_id = u.id
    join auth.sessions s on s.user_id = u.id
    join auth.refresh_tokens t on t.session_id = s.id
    where u.id = ${id}`;
  // The joins are inner ones, so a row appears only if the user has a challenge, a session and a
  // refresh token. Without this check an empty result would prove nothing.
  expect(rows).toHaveLength(1);
  const stored = Object.values({ ...rows[0] });
  // The link's token is base64url without padding, so it holds no equals sign and is the whole
  // text after the last one.
  for (const secret of [password, link.split("=").at(-1), session.refresh_token]) {
    expect(stored).not.toContain(secret);
  }
});
