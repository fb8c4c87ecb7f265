/*
 * Runs sign-ins by mail and text message against a running backend and checks how often a code may
 * be sent and tried. Most tests ask for a code through the auth client, read it back from the
 * outbox helpers, and hand it in by function, client or link. The hook tests post signed orders to
 * send-sign-in-code themselves. Limits are counted per recipient, so each test takes a fresh
 * address or number.
 */
import { randomInt } from "node:crypto";
import { expect, test } from "vitest";
import { hookSecretOf } from "../../../local-backend/auth/hook.ts";
import { backend, newHome, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { ageMessages, latestMessage, messagesTo } from "../../../local-backend/testing/outbox.ts";
import { enterCode, followLink } from "../../../local-backend/testing/signInCodes.ts";
import { createUser, newAddress } from "../../../local-backend/testing/users.ts";
import { signWebhook } from "../../functions/_shared/adapters/webhookSignature.ts";
import { type BackendClient, createStatelessClient } from "../../functions/_shared/clients.ts";

/**
 * Each guess comes from a new visitor client, so tries only add up if they are counted by
 * recipient.
 */
const guess = (recipient: string, code: string) =>
  callFunction(visitorClient(), "exchange-sign-in-code", { recipient, code });
/**
 * Always differs from the real code: 123456 gives 000000, and 000000 itself gives 111111.
 */
const wrong = (code: string) => (code === "000000" ? "111111" : "000000");

test("a mailed code is void after five tries from anywhere, and its link outlives them", async () => {
  const email = newAddress();
  await visitorClient().auth.signInWithOtp({ email });
  const { code, link, text } = await latestMessage(email);
  expect(text).toContain(code);
  expect(code).toMatch(/^\d{6}$/);

  const [service] = await sql`select sealed_code from private.sign_in_codes where recipient = ${email}`;
  expect(service?.sealed_code).not.toContain(code);
  // Four wrong tries leave one. The fifth, with the address in capitals, still succeeds, so case
  // must not matter; the sixth is refused although its code is right.
  for (let tries = 0; tries < 4; tries++) await guess(email, wrong(code));
  const right = await guess(email.toUpperCase(), code);
  expect(right.body.data.code).toMatch(/^\d{10}$/);
  // The ten-digit code handed back is a new one that the mail must not have given away.
  expect(text + link).not.toContain(right.body.data.code);

  const refused = await guess(email, code);
  expect(refused).toMatchObject({ body: { error: { code: "otp_expired" } } });
  // An address that was never sent a code gets the very same reply, so a refusal does not tell
  // whether one exists.
  expect(await guess(newAddress(), code)).toEqual(refused);
  expect((await followLink(link)).error).toBeNull();
});

test("whoever asked for a new password and would rather have a code finds it in the same mail", async () => {
  const { email } = await createUser();
  const { auth } = visitorClient();
  await auth.resetPasswordForEmail(email);
  // This request is refused, so the latest message is still the password mail and the code below
  // comes from it.
  expect((await auth.signInWithOtp({ email })).error?.code).toBe("over_email_send_rate_limit");
  const { code } = await latestMessage(email);
  expect((await enterCode(visitorClient(), { email }, code)).error).toBeNull();
});

/** A hundred at once. One that shared a connection which another test has cut is made again. */
async function useUpTries(recipient: string) {
  async function guessWrongly() {
    // The body is empty because the condition does the work: any status below 500, a refusal
    // included, ends the loop.
    while ((await guess(recipient, "000000")).status >= 500);
  }
  await Promise.all(Array.from({ length: 100 }, guessWrongly));
}

test("an address has a hundred tries a day, whatever was sent to it", async () => {
  const email = newAddress();
  // The tries are spent before any code exists, so even the right code sent afterwards meets 429.
  await useUpTries(email);
  await visitorClient().auth.signInWithOtp({ email });
  const { code } = await latestMessage(email);
  expect(await guess(email, code)).toMatchObject({ status: 429 });
});

test("strangers use up the texts and tries of a number, but not those of its user's own network", async () => {
  // The upper bound is excluded, so eight digits always follow the prefix, as in 61412345678.
  const phone = `614${randomInt(1e7, 1e8)}`;
  const deviceIn = (network: Record<string, string>) =>
    createStatelessClient(backend.url, backend.anonKey, network);
  const owner = deviceIn(newHome()(1));
  async function ask(client: BackendClient) {
    // Ages the earlier messages first, so that asks made back to back here stand apart in time.
    await ageMessages(phone, 61);
    return (await client.auth.signInWithOtp({ phone })).error?.status ?? "sent";
  }
  async function signIn(client: BackendClient) {
    const asked = await ask(client);
    // A refused ask does not stop the sign-in: the code of the last message that did go out is
    // entered instead.
    const { data, error } = await enterCode(client, { phone }, (await latestMessage(`+${phone}`)).code);
    return { outcome: [asked, error?.code ?? "signed in"], session: data.session };
  }

  const { outcome, session } = await signIn(owner);
  expect(outcome).toEqual(["sent", "signed in"]);
  const asked = [];
  // With the owner's own message before them, four strangers' texts make five to this number, and
  // the next ask gets 422.
  for (let n = 0; n < 5; n++) asked.push(await ask(visitorClient()));
  expect(asked).toEqual(["sent", "sent", "sent", "sent", 422]);
  await useUpTries(phone);
  expect((await signIn(owner)).outcome).toEqual(["sent", "signed in"]);

  // The home gets a new address, in which the first device is still signed in.
  const moved = newHome()(1);
  // From an unknown network the owner counts as a stranger. Refreshing the first device's session
  // from there makes the network the user's own, and the next ask goes through.
  expect((await signIn(deviceIn(moved))).outcome[0]).toBe(422);
  await deviceIn(moved).auth.refreshSession(session ?? undefined);
  expect((await signIn(deviceIn(moved))).outcome).toEqual(["sent", "signed in"]);
});

const order = (user: object, phone: string) => JSON.stringify({ user, sms: { phone, otp: "0123456789" } });

/**
 * Only missing headers are replaced by a valid signature; an empty object is kept and sends the
 * order unsigned.
 */
async function callHook(body: string, headers?: object) {
  const signed = headers ?? (await signWebhook(body, hookSecretOf(backend)));
  const url = `${backend.url}/functions/v1/send-sign-in-code`;
  const reply = await fetch(url, { method: "POST", body, headers: { ...signed } });
  return { status: reply.status, body: await reply.json() };
}

test("the hook sends once, for the sign-in service alone, and nothing for a change of number", async () => {
  const phone = `614${randomInt(1e7, 1e8)}`;
  const body = order({}, phone);
  const sent = { status: 200, body: {} };
  expect(await callHook(order({ new_phone: phone }, phone))).toEqual(sent);
  expect((await callHook(body, {})).status).toBe(401);
  // The signature is genuine but belongs to another body, so it must not pass for this one.
  expect((await callHook(body, await signWebhook(order({}, "61"), hookSecretOf(backend)))).status).toBe(401);
  expect(await messagesTo(phone)).toEqual([]);

  // Two equal orders arrive together; both are answered with success, yet one message goes out.
  expect(await Promise.all([callHook(body), callHook(body)])).toEqual([sent, sent]);
  expect(await messagesTo(phone)).toHaveLength(1);
});

test("what could not be sent leaves no account, and may be asked for again at once", async () => {
  const phone = `614${randomInt(1e7, 1e8)}`;
  // The counter makes each body different, so these count as five orders and not as repeats of
  // one.
  for (let sent = 0; sent < 5; sent++) await callHook(order({ sent }, phone));
  // The second ask must fail exactly as the first did, and not because it came too soon after it.
  for (const _ of ["first", "again"]) {
    const { error } = await visitorClient().auth.signInWithOtp({ phone });
    expect(error).toMatchObject({ status: 422, code: "unknown" });
  }
  expect(await sql`select from auth.users where phone = ${phone}`).toEqual([]);
});
