/*
 * Exercises the binding of a mailbox against the local backend: the start and callback functions,
 * and the tables behind them. A consent start yields a state, which the callback redeems together
 * with a code, and the outcome is read back through the user's own client or by direct SQL where
 * private tables are concerned. Each test makes its own users, so expected lists can be exact.
 */
import { expect, test } from "vitest";
import { allowAccess } from "../../../local-backend/stand-ins/gmail.ts";
import { backend, sql } from "../../../local-backend/testing/backend.ts";
import {
  createMailUser,
  finishConsent,
  newMailboxAddress,
  startConsent,
} from "../../../local-backend/testing/features/letterloom.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, passIdentityCheck, type TestUser } from "../../../local-backend/testing/users.ts";

const verifiedUser = async () => passIdentityCheck(await createUser());
/**
 * Nothing here filters by user, so the exact lists expected below also depend on row security
 * hiding other people's mailboxes.
 */
const mailboxesOf = async ({ client }: TestUser) =>
  (await client.from("user_external_accounts").select("account_email, verified")).data;

test("a consent needs the identity check, and begins only from the app's own origin", async () => {
  const user = await createUser();
  const start = (origin?: string) => callFunction(user.client, "gmail-oauth-start", { origin });
  expect(await start()).toEqual({ status: 200, body: { ok: false, error: "kyc_required" } });

  await passIdentityCheck(user);
  expect((await start("https://evil.example")).status).toBe(403);
  expect((await start(new URL(backend.appUrl).origin)).body.url).toContain("/outbox/gmail/consent");
});

test("a state serves once, for ten minutes, and only its own user", async () => {
  const [user, victim] = await Promise.all([verifiedUser(), verifiedUser()]);
  const address = newMailboxAddress();

  const stale = await startConsent(user);
  // Moves the expiry instead of waiting: a consent begun at 12:00 and due at 12:10 now ends at
  // 12:00, so redeeming it a moment later is too late.
  await sql`update private.mailbox_consents set expires_at = expires_at - interval '10 minutes' where user_id = ${user.id}`;
  expect(await finishConsent(user, stale, address)).toBe("bad_state");

  const state = await startConsent(user);
  // The victim tries first on purpose. Their refusal must not use up the state, since its real
  // owner redeems the same one just below.
  expect(await finishConsent(victim, state, address)).toBe("bad_state");
  const consent = { state, code: await allowAccess(sql, address) };
  const finish = async () => (await callFunction(user.client, "gmail-oauth-callback", consent)).body.result;
  expect(await finish()).toBe("ok");
  // Its reply may have been lost.
  expect(await finish()).toBe("ok");
  // Repeating the same state and code gave the first result again, but the spent state must not
  // bind a different mailbox.
  expect(await finishConsent(user, state, newMailboxAddress())).toBe("bad_state");

  const wrongCode = { state: await startConsent(user), code: "guess" };
  expect((await callFunction(user.client, "gmail-oauth-callback", wrongCode)).body.result).toBe(
    "token_failed",
  );
  expect(await mailboxesOf(user)).toEqual([{ account_email: address, verified: true }]);
  expect(await mailboxesOf(victim)).toEqual([]);
});

test("a mailbox is renewed by its owner, refused to another, and its token is stored sealed", async () => {
  const [owner, other] = await Promise.all([createMailUser(), verifiedUser()]);
  expect(await finishConsent(owner, await startConsent(owner), owner.address)).toBe("ok");
  expect(await finishConsent(other, await startConsent(other), owner.address)).toBe("bound_elsewhere");
  expect(await mailboxesOf(owner)).toHaveLength(1);
  expect(await mailboxesOf(other)).toEqual([]);

  // On no rows bool_or gives null, so expecting false also proves that the join found a token to
  // compare.
  const readable = await sql`
    select bool_or(strpos(sealed_token, refresh_token) > 0) as readable
    from private.mailbox_tokens join stand_ins.gmail_grants on mailbox = address where address = ${owner.address}`;
  expect(readable).toEqual([{ readable: false }]);
});

test("users grant themselves no mailbox or plan, and put no mail into another's thread", async () => {
  const [{ id: user_id, client }, other] = await Promise.all([createMailUser(), createUser()]);
  const [mailbox] = await sql`select id from user_external_accounts where user_id = ${user_id}`;
  const [plan] = await sql`select id from email_plans where tier = 'eternal'`;
  const [thread] =
    await sql`insert into email_threads (user_id, gmail_thread_id) values (${other.id}, 't') returning id`;
  // The row names its own author as user_id. What is foreign about it is the thread, which belongs
  // to the other user.
  const mail = {
    user_id,
    thread_id: thread?.id,
    gmail_message_id: "m",
    gmail_thread_id: "t",
    from_addr: "a@b.c",
  };

  const attempts = await Promise.all([
    client.from("user_external_accounts").insert({ user_id, platform: "gmail", verified: true }),
    client.from("user_external_accounts").update({ account_email: "ceo@example.com" }).eq("id", mailbox?.id),
    client.from("email_subscriptions").insert({ user_id, plan_id: plan?.id }),
    client.from("email_threads").insert({ user_id, gmail_thread_id: "t", mailbox_id: mailbox?.id }),
    client.from("email_messages").insert(mail),
    client.from("user_email_delegate_rules").insert({ user_id, enabled_at: "2000-01-01" }),
  ]);
  // Promise.all keeps the order of the attempts. 42501 is PostgreSQL's code for insufficient
  // privilege and 23503 for a foreign key violation: the mail gets past the permission check and
  // is stopped by its reference to the other user's thread.
  expect(attempts.map(({ error }) => error?.code)).toEqual([
    "42501",
    "42501",
    "42501",
    "42501",
    "23503",
    "42501",
  ]);
});
