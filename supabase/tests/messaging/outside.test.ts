/*
 * Follows messages between outside messengers and the app. A linked account's `receive` delivers a
 * message, which ends up as a `chat_messages` row with JSON content, and `platform-push-reply`
 * sends an answer out and stores it as a further row. Tests read the stored rows through the
 * user's own client and the sent texts from the linked account, so both ends are compared.
 */
import { expect, test } from "vitest";
import { UNREACHABLE_CONTACT } from "../../../local-backend/stand-ins/messenger.ts";
import { signedPost } from "../../../local-backend/stand-ins/messengerDelivery.ts";
import { backend, sql } from "../../../local-backend/testing/backend.ts";
import { createMyAIChat } from "../../../local-backend/testing/features/chats.ts";
import { linkAccount } from "../../../local-backend/testing/features/messengers.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/** What the user's own client can read, oldest first. */
async function rowsOf({ client }: TestUser) {
  // There is no filter on the chat, so rows from unlisted chats are included. Content that isn't
  // JSON makes the parse throw and fails the test.
  const { data } = await client.from("chat_messages").select().order("created_at").throwOnError();
  return data.map((row) => ({ ...row, content: JSON.parse(row.content ?? "") }));
}

/**
 * Sets up one received notice and a `reply` that answers it correctly by default. A test passes
 * only the fields it wants wrong, or another user to act as. The spaces around the text let a test
 * see that it is trimmed.
 */
async function userWithNotice(contact: string) {
  const user = await createUser();
  const discord = await linkAccount(user, "discord");
  await discord.receive(contact, "Are you coming?");
  const [notice] = await rowsOf(user);
  const order = {
    platform: "discord",
    external_id: contact,
    text: " On my way ",
    conversation_id: notice?.conversation_id,
    in_reply_to_message_id: notice?.id,
  };
  const reply = (change = {}, as = user) =>
    callFunction(as.client, "platform-push-reply", { ...order, ...change });
  return { user, discord, noticeId: notice?.id, reply };
}

test("an incoming message is stored once: LINE's in the My AI chat, the others' in an unlisted one", async () => {
  const user = await createUser();
  const myAI = await createMyAIChat(user);
  // The user leaves the My AI chat first, so the final check on the list also shows that LINE's
  // message brings it back.
  await user.client.from("chat_members").delete().eq("conversation_id", myAI).throwOnError();
  const [line, telegram] = [await linkAccount(user, "line"), await linkAccount(user, "telegram")];

  await line.receive("U1", "Hello", "m1");
  // The same delivery arrives three times at once and must leave one row.
  await Promise.all([1, 2, 3].map(() => telegram.receive("42", "Hi", "m1")));
  // The same message id from another contact is a separate message. PostgreSQL text can't hold a
  // NUL character, so these must be gone before storing, and the text starts with "HeyHey".
  await telegram.receive("43", "\0Hey".repeat(20_000), "m1");

  // Matching an array also compares its length, so exactly three rows exist.
  expect(await rowsOf(user)).toMatchObject([
    {
      conversation_id: myAI,
      content_type: "line_notification",
      content: { text: "Hello", line_user_id: "U1" },
    },
    { sender_id: user.id, content_type: "telegram_notification", content: { telegram_chat_id: "42" } },
    { content: { text: expect.stringMatching(/^HeyHey/), timestamp: expect.any(Number) } },
  ]);
  expect((await user.client.from("chat_list").select("id")).data).toEqual([{ id: myAI }]);
});

test("nothing is stored for a forged delivery, nor for an account that is not verified", async () => {
  const user = await createUser();
  const line = await linkAccount(user, "line");
  const delivery = {
    platform: "line",
    account: line.account,
    contact: "U1",
    id: "1",
    text: "Hi",
    timestamp: 1,
  };
  // Every field is that of a valid delivery to a linked account; only the signing key is wrong.
  const forged = await signedPost(delivery, "a guess");
  expect((await fetch(`${backend.url}/functions/v1/platform-incoming-message`, forged)).status).toBe(401);

  await sql`update user_external_accounts set verified = false where user_id = ${user.id}`;
  await line.receive("U1", "Hello");
  // Covers both deliveries, as neither may have left a row.
  expect(await rowsOf(user)).toEqual([]);
});

test("only its owner answers a notice or gets a draft for it, and only to the contact who wrote it", async () => {
  const { user, discord, noticeId, reply } = await userWithNotice("1234");
  const other = await createUser();
  const othersDiscord = await linkAccount(other, "discord");
  // LINE is linked and Telegram is not, which is why the two wrong platforms below get different
  // answers: 404 for a notice that didn't come from LINE, 403 for an account the user doesn't
  // have.
  await linkAccount(user, "line");
  const draft = ({ client }: TestUser) =>
    callFunction(client, "platform-suggest-reply", { message_id: noticeId });

  const refused = await Promise.all([
    reply({}, other),
    draft(other),
    reply({ external_id: "9999" }),
    reply({ platform: "line" }),
    reply({ conversation_id: await createMyAIChat(user) }),
    reply({ platform: "telegram" }),
    reply({ text: " " }),
  ]);
  // Statuses follow the order of the calls. Another user's notice is answered like a missing one,
  // and blank text gives 400.
  expect(refused.map(({ status }) => status)).toEqual([404, 404, 404, 404, 404, 403, 400]);

  expect((await draft(user)).body.draft).toContain("Are you coming?");
  // The contact id may come as a number, since 1234 is matched with the stored "1234".
  expect((await reply({ external_id: 1234 })).status).toBe(200);
  // A single entry also proves that none of the refused calls sent anything.
  expect(await discord.sent()).toEqual(["1234: On my way"]);
  expect(await othersDiscord.sent()).toEqual([]);
  expect((await rowsOf(user)).slice(1)).toMatchObject([
    {
      content_type: "platform_reply",
      content: {
        platform: "discord",
        to_external_id: "1234",
        text: "On my way",
        in_reply_to_message_id: noticeId,
      },
    },
  ]);
});

test("a reply that the platform refuses is not stored", async () => {
  const { user, reply } = await userWithNotice(UNREACHABLE_CONTACT);
  expect((await reply()).status).toBe(502);
  // The one row is the notice itself.
  expect(await rowsOf(user)).toHaveLength(1);
});
