/*
 * Tests how a user ties an outside messenger account to their own. The app issues a code, the
 * messenger account sends it in, and the account then counts as verified. The helpers play both
 * sides, and `boundIds` reads the outcome through the user's own client. Account ids are random,
 * so tests do not meet each other's bindings or limits.
 */
import { randomInt, randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { sendBindingCode } from "../../../local-backend/testing/features/messengers.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, passIdentityCheck, type TestUser } from "../../../local-backend/testing/users.ts";

const bind = async ({ client }: TestUser, body: object) =>
  (await callFunction(client, "bind-external-account", body)).body;

const tokenOf = async ({ client }: TestUser, platform: string): Promise<string> =>
  (await callFunction(client, `${platform}-issue-binding-token`)).body.token;

async function boundIds({ client }: TestUser) {
  const { data } = await client.from("user_external_accounts").select("external_id").eq("verified", true);
  return data?.map(({ external_id }) => external_id);
}

test("a WhatsApp code needs the identity check, and counts only from the typed number", async () => {
  const user = await createUser();
  // The upper bound is exclusive, so there are always ten digits after the 61.
  const digits = `61${randomInt(1e9, 1e10)}`;
  const request = { platform: "whatsapp", whatsapp_number: `+${digits}` };
  expect(await bind(user, request)).toMatchObject({ error: "kyc_required" });
  await passIdentityCheck(user);
  expect(await bind(user, { platform: "whatsapp" })).toMatchObject({ error: "invalid_number" });

  const { token } = await bind(user, request);
  // Two near misses: a number with one more digit in front, and the right digits on another
  // messenger. Neither may use up the code, which is sent again below.
  await sendBindingCode("whatsapp", `1${digits}`, token);
  await sendBindingCode("telegram", digits, token);
  expect(await boundIds(user)).toEqual([]);

  // The code is accepted in lower case, and the number is stored without its plus sign.
  await sendBindingCode("whatsapp", digits, token.toLowerCase());
  expect(await boundIds(user)).toEqual([digits]);
  expect(await bind(user, request)).toEqual({ already_bound: true });
});

test("a code works once and not after its time, and takes no account from another user until that sends “unlink”", async () => {
  const [first, second] = await Promise.all([createUser(), createUser()]);
  const account = randomUUID();
  const token = await tokenOf(first, "line");
  await sendBindingCode("line", account, token);
  // The code has been used, so this second account must not appear in the first user's list.
  await sendBindingCode("line", randomUUID(), token);

  // This code is valid, but the account already belongs to the first user and stays there.
  await sendBindingCode("line", account, await tokenOf(second, "line"));
  const late = await tokenOf(second, "line");
  // This ends all of the second user's codes, so a new one is issued after the unlinking.
  await sql`update private.binding_codes set expires_at = now() where user_id = ${second.id}`;
  await sendBindingCode("line", randomUUID(), late);

  expect([await boundIds(first), await boundIds(second)]).toEqual([[account], []]);

  await sendBindingCode("line", account, "Unlink");
  await sendBindingCode("line", account, await tokenOf(second, "line"));
  expect([await boundIds(first), await boundIds(second)]).toEqual([[], [account]]);
});

test("an outside account that sent five wrong codes is ignored for an hour", async () => {
  const user = await createUser();
  const guesser = randomUUID();
  const token = await tokenOf(user, "messenger");
  // With six digits, the guesses "1" to "5" below can never hit the code by chance.
  expect(token).toMatch(/^\d{6}$/);

  await Promise.all([1, 2, 3, 4, 5].map((guess) => sendBindingCode("messenger", guesser, `${guess}`)));
  // The code is right, but its sender is already being ignored.
  await sendBindingCode("messenger", guesser, token);
  expect(await boundIds(user)).toEqual([]);

  // Moves the end of the block back by an hour instead of waiting. The same code then works, so
  // the ignored attempt did not use it up.
  await sql`update private.rate_limits set resets_at = resets_at - interval '1 hour' where key like ${`%${guesser}`}`;
  await sendBindingCode("messenger", guesser, token);
  expect(await boundIds(user)).toEqual([guesser]);
});
