import { randomInt } from "node:crypto";
import { sql, visitorClient } from "../backend.ts";
import { ageMessages, latestMessage } from "../outbox.ts";
import { enterCode } from "../signInCodes.ts";

/** A national number that no other test uses. */
export const freshPhoneDigits = () => `4${randomInt(10_000_000, 100_000_000)}`;

export async function canSignIn(email: string, password: string) {
  const { error } = await visitorClient().auth.signInWithPassword({ email, password });
  return error === null;
}

/** What a user fresh from `createUser` would answer, in the order of their quiz. */
export function newcomerAnswers() {
  const today = new Date().toISOString().slice(0, 10);
  return [today, today, "another", "another"];
}

/** As after a reset by quiz: nothing leaves the account for a day. */
export async function holdAccount(user: { id: string }) {
  await sql`insert into private.recovery_holds (user_id, held_until) values (${user.id}, now() + interval '1 day')`;
}

/** A client that has signed in with a code mailed to the address. */
export async function signInByCode(email: string) {
  const client = visitorClient();
  await ageMessages(email, 61);
  await client.auth.signInWithOtp({ email });
  await enterCode(client, { email }, (await latestMessage(email)).code);
  return client;
}
