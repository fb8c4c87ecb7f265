import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { issueGuestInvite, scheduleMeeting } from "../../../local-backend/testing/features/meetings.ts";
import { linkAccount } from "../../../local-backend/testing/features/messengers.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { latestMessage } from "../../../local-backend/testing/outbox.ts";
import { createUser, newAddress, type TestUser } from "../../../local-backend/testing/users.ts";
import { ask } from "./calls.ts";

test("an invitation is one card for each real invitee, from the host alone and within a daily limit", async () => {
  const [host, friend, blocker, putOut] = await Promise.all([
    createUser(),
    createUser(),
    createUser(),
    createUser(),
  ]);
  await sql`
    insert into user_blocks (blocker_user_id, blocked_user_id)
    values (${blocker.id}, ${host.id}), (${host.id}, ${putOut.id})`;
  const [pool] = await sql<
    [{ zumi_number: string }]
  >`select zumi_number from users where account_status = 'system' limit 1`;
  const { id: session_id, meeting_password } = await scheduleMeeting(host);
  const invite = (who: TestUser, invitee_zumi_numbers: string[]) =>
    ask(who, "send-meeting-invitation", { session_id, invitee_zumi_numbers, note: "Hi" });

  expect(
    await invite(
      host,
      [friend, host, { zumiNumber: pool.zumi_number }, blocker, putOut].map(({ zumiNumber }) => zumiNumber),
    ),
  ).toMatchObject({
    sent: [friend.zumiNumber],
    failed: [
      { reason: "cannot_invite_self" },
      { reason: "user_not_found" },
      { reason: "conversation_create_failed" },
      { reason: "invitee_blocked" },
    ],
  });
  expect(await invite(host, [friend.zumiNumber])).toMatchObject({ failed: [{ reason: "already_invited" }] });
  expect(await invite(friend, [blocker.zumiNumber])).toBe("FORBIDDEN");
  await sql`insert into act_participants values (${session_id}, ${friend.id}, 'co_host')`;
  expect(await invite(friend, [putOut.zumiNumber])).toMatchObject({ failed: [{ reason: "not_admitted" }] });
  expect((await friend.client.from("chat_messages").select().eq("sender_id", host.id)).data).toMatchObject([
    { content_type: "meeting_invitation", metadata: { session_id, meeting_password, note: "Hi" } },
  ]);
  expect((await friend.client.from("act_sessions").select("id")).data).toEqual([{ id: session_id }]);

  const fifty = Array.from({ length: 50 }, (_, serial) => String(10_000_000 + serial));
  const replies = await Promise.all(Array.from({ length: 10 }, () => invite(host, fifty)));
  expect(replies.filter((reply) => reply === "too_many_invitations")).toHaveLength(1);
});

test("a link goes only to someone who has written to the caller's linked account", async () => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  const [telegram] = await Promise.all([linkAccount(user, "telegram"), linkAccount(other, "telegram")]);
  for (const text of ["Hi", "Still there?"]) await telegram.receive("4711", text);
  const contactsOf = async ({ client }: TestUser) => (await client.from("external_contacts").select()).data;
  const link = { recipient_external_id: "4711", content: "Join us", idempotency_key: randomUUID() };
  const send = (who: TestUser, platform: string) => ask(who, "send-cross-platform", { platform, ...link });

  expect([await contactsOf(user), await contactsOf(other)]).toMatchObject([
    [{ platform: "telegram", external_id: "4711" }],
    [],
  ]);
  expect([await send(other, "telegram"), await send(user, "line")]).toEqual(["NOT_FOUND", "FORBIDDEN"]);
  // The second time because the reply was lost.
  expect(await send(user, "telegram")).toEqual(await send(user, "telegram"));
  expect(await telegram.sent()).toEqual(["4711: Join us"]);
});

const init = (invite_token: string, guest_email = newAddress()) =>
  callFunction(visitorClient(), "guest-session-init", { invite_token, guest_name: "Lin", guest_email });

test("a guest's code works once, for its own invite, within five tries and its lifetime", async () => {
  const host = await createUser();
  const [token, otherToken] = await Promise.all([issueGuestInvite(host), issueGuestInvite(host)]);
  async function mailedCode() {
    const email = newAddress();
    const { verification_id } = (await init(token, email)).body;
    const { code } = await latestMessage(email);
    const verify = async (change = {}) =>
      (
        await callFunction(visitorClient(), "guest-session-verify", {
          invite_token: token,
          verification_id,
          code,
          ...change,
        })
      ).status;
    return {
      verification_id,
      verify,
      guess: () => verify({ code: code === "000000" ? "111111" : "000000" }),
    };
  }
  const [used, guessed, late] = await Promise.all([mailedCode(), mailedCode(), mailedCode()]);

  expect([await used.guess(), await used.verify({ invite_token: otherToken })]).toEqual([400, 400]);
  expect((await Promise.all([used.verify(), used.verify()])).sort()).toEqual([200, 400]);
  await Promise.all(Array.from({ length: 5 }, guessed.guess));
  await sql`update private.guest_verifications set expires_at = now() where id = ${late.verification_id}`;
  expect([await guessed.verify(), await late.verify()]).toEqual([400, 400]);
});

test("codes are mailed only for an open invite, and five an hour per invite and per address", async () => {
  const host = await createUser();
  const [token, second, expired] = await Promise.all([
    issueGuestInvite(host),
    issueGuestInvite(host),
    issueGuestInvite(host, "0"),
  ]);
  const email = newAddress();
  await Promise.all(Array.from({ length: 5 }, () => init(token, email)));

  const replies = await Promise.all([
    init("unknown"),
    init(expired),
    init(token),
    init(second, email),
    init(second),
  ]);
  expect(replies.map(({ status }) => status)).toEqual([404, 403, 429, 429, 200]);
});
