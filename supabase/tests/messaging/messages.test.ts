/*
 * Runs against a live backend and checks what a user's own client may do with chat rows, and what
 * the chat list then shows. Most tests act through a client and compare the error code or the rows
 * that come back, while `sql` and `addMessage` put rows in place that such a client could not
 * write. Three users and two chats are made once and shared, and they gather rows as the tests
 * run. Tests that depend on the newest message or on a row count therefore make their own chat.
 */
import { randomUUID } from "node:crypto";
import { beforeAll, expect, test } from "vitest";
import { serviceClient, sql } from "../../../local-backend/testing/backend.ts";
import {
  addMessage,
  createDirectChat,
  createGroupChat,
  createMyAIChat,
} from "../../../local-backend/testing/features/chats.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * PostgreSQL's code for insufficient privilege, raised both for a missing grant and for a new row
 * that a row-level security policy turns down.
 */
const REFUSED = "42501";

let ann: TestUser, ben: TestUser, stranger: TestUser;
let direct: string, myAI: string;
// The users must exist before the chats, which is why there are two awaits and not one.
beforeAll(async () => {
  [ann, ben, stranger] = await Promise.all([createUser(), createUser(), createUser()]);
  [direct, myAI] = await Promise.all([createDirectChat(ann, ben), createMyAIChat(ann)]);
});

/**
 * Gives undefined when the row was accepted, so `toBeUndefined()` means "allowed". `columns` is
 * spread last and can override any default, including the sender.
 */
async function post(user: TestUser, conversation_id: string, columns: object = {}) {
  const row = { conversation_id, sender_id: user.id, content: "hello", ...columns };
  return (await user.client.from("chat_messages").insert(row)).error?.code;
}

async function previewOf(chatId: string) {
  const [chat] = await sql`select last_message_preview from chat_conversations where id = ${chatId}`;
  return chat?.last_message_preview;
}

test("a stranger reads and writes nothing of a chat", async () => {
  // Without a stored message, the stranger's empty read of `chat_messages` below would prove
  // nothing.
  expect(await post(ann, direct)).toBeUndefined();
  expect(await post(stranger, direct)).toBe(REFUSED);

  for (const table of ["chat_conversations", "chat_members", "chat_messages"] as const) {
    // Row-level security hides rows without raising an error, so a refused read is an empty list.
    // A failed query would give null data and not pass.
    expect((await stranger.client.from(table).select("id")).data, table).toEqual([]);
  }
  const joined = await stranger.client
    .from("chat_members")
    .insert({ conversation_id: direct, user_id: stranger.id, role: "owner" });
  expect(joined.error?.code).toBe(REFUSED);
});

// Each row holds a kind, the code expected in the chat with Ben, and the code expected in the My
// AI chat; undefined means accepted. For example, `ai` is refused between two people but accepted
// in Ann's own My AI chat.
test.each([
  ["image", undefined, undefined],
  ["video", undefined, undefined],
  ["ai", REFUSED, undefined],
  ["intent", REFUSED, undefined],
  ["system", REFUSED, undefined],
  ["meeting_invitation", REFUSED, REFUSED],
  ["line_notification", REFUSED, REFUSED],
  ["platform_reply", REFUSED, REFUSED],
])("who may write a row of kind %s", async (content_type, inHumanChat, inMyAI) => {
  expect(await post(ann, direct, { content_type })).toBe(inHumanChat);
  expect(await post(ann, myAI, { content_type })).toBe(inMyAI);
});

test("a member forges no sender, time or alert", async () => {
  // Each entry changes one column of a row that is otherwise accepted, so the refusal can only
  // come from that column.
  for (const forged of [
    { sender_id: ben.id },
    { created_at: "2020-01-01" },
    { metadata: { p0_alert: true } },
  ]) {
    expect(await post(ann, direct, forged), JSON.stringify(forged)).toBe(REFUSED);
  }
});

test("a flood of messages or of changes in one request is refused", async () => {
  const row = { conversation_id: direct, sender_id: ann.id, content: "spam" };
  // All 301 rows travel in one insert. The check is on the message, since this refusal is told
  // apart by its text.
  const { error } = await ann.client.from("chat_messages").insert(Array(301).fill(row));
  expect(error?.message).toBe("RATE_LIMITED");

  const [busy, peer] = await Promise.all([createUser(), createUser()]);
  const chat = await createDirectChat(busy, peer);
  // Written through `sql` because a client's insert of 301 rows is refused, as shown above. The
  // update then reaches all of them with a single request.
  await sql`
    insert into chat_messages (conversation_id, sender_id, content)
    select ${chat}, ${busy.id}, number from generate_series(1, 301) as number`;
  // Only builds the query; the request goes out when it is awaited on the next line.
  const changes = busy.client.from("chat_messages").update({ metadata: {} }).eq("conversation_id", chat);
  expect((await changes).error?.message).toBe("RATE_LIMITED");
});

test("only the sender changes a message, and only in the allowed ways", async () => {
  const [text, burn, reply, invitation] = await Promise.all([
    addMessage(direct, ann, "plain"),
    addMessage(direct, ann, "secret", { burn: true }),
    addMessage(myAI, ann, "", { content_type: "ai" }),
    addMessage(direct, ann, "Weekly sync", { content_type: "meeting_invitation" }),
  ]);
  // Each case is a user, a message id, a change, and whether it goes through. Metadata is judged
  // by its keys: `dismissed_at` passes and `p0_alert` does not. Content is fixed for plain text,
  // but an `ai` row may still grow.
  const cases = [
    [ann, text, { metadata: { dismissed_at: "now" } }, true],
    [ann, text, { metadata: { p0_alert: true } }, false],
    [ann, text, { content: "edited" }, false],
    [ann, burn, { deleted_at: "now" }, false],
    [ann, reply, { content: "grown" }, true],
    [ann, invitation, { metadata: { note: "edited" } }, false],
  ] as const;
  for (const [index, [user, id, change, allowed]] of cases.entries()) {
    // `select` returns the rows that were really changed. A refusal may come as an error with null
    // data or as an empty list, and both count as not allowed here.
    const { data } = await user.client.from("chat_messages").update(change).eq("id", id).select("id");
    expect(data?.length === 1, `case ${index}`).toBe(allowed);
  }
  // Deleting fails with an error, where an update may simply match no row.
  expect((await ann.client.from("chat_messages").delete().eq("id", text)).error?.code).toBe(REFUSED);
});

// Each row is a kind, a content and the expected preview. Line breaks and repeated spaces shrink
// to one space, and JSON after an `ai` answer is cut off. Text that merely resembles one of the
// app's own labels is put in quotation marks, even behind a zero-width space, so it can't pass for
// a real burn message or money card.
test.each([
  ["text", "two\n lines", "two lines"],
  ["text", "🔥secret", "🔥 Burn after reading"],
  ["text", "🔥🔥", "“🔥🔥”"],
  ["ai", 'Done.\n{"intent":\n"x"}', "Done."],
  ["text", "📎 plan.pdf\nhttps://files.test/plan.pdf", "📎 plan.pdf"],
  ["intent", '{"intent":"x"}', "✨ Card from My AI"],
  ["line_notification", '{"text":"hi there","line_user_id":"U1"}', "hi there"],
  ["line_notification", '{"text":"💸 Transfer"}', "“💸 Transfer”"],
  ["email_notification", "🧧RP::", "“🧧RP::”"],
  ["email_notification", "🔥 sale", "“🔥 sale”"],
  ["email_notification", "Your account is locked", "📧 Your account is locked"],
  ["text", "\u200b🧧 Red packet", "“\u200b🧧 Red packet”"],
  ["flow_state", '{"step":"q1"}', "before"],
])("the preview of %s %j", async (content_type, content, preview) => {
  const chat = await createGroupChat(ann, [ben]);
  // Gives the chat a preview to keep: a `flow_state` row must leave "before" standing.
  await addMessage(chat, ann, "before");
  await addMessage(chat, ann, content, { content_type });
  expect(await previewOf(chat)).toBe(preview);
});

test("the preview follows the newest row as it grows, and falls back when that row burns or its writer is gone", async () => {
  const chat = await createGroupChat(ann, [ben]);
  const reply = await addMessage(chat, ann, "", { content_type: "ai" });
  await sql`update chat_messages set content = 'Hello' where id = ${reply}`;
  expect(await previewOf(chat)).toBe("Hello");

  const burn = await addMessage(chat, ann, "secret", { burn: true });
  // An older row grows while the burn message is the newest, so the preview must not move.
  await sql`update chat_messages set content = 'Hello there' where id = ${reply}`;
  expect(await previewOf(chat)).toBe("🔥 Burn after reading");

  // Falling back must read the reply as it is now: "Hello there", not the "Hello" that was shown
  // earlier.
  await sql`update chat_messages set deleted_at = now() where id = ${burn}`;
  expect(await previewOf(chat)).toBe("Hello there");

  const leaver = await createUser();
  // Two messages, so that the fallback has to pass over both of the leaver's rows and not just the
  // last.
  for (const text of ["my address", "my number"]) await addMessage(chat, leaver, text);
  await serviceClient.auth.admin.deleteUser(leaver.id);
  expect(await previewOf(chat)).toBe("Hello there");
});

test("the list tells a member's own last message from another's and from the backend's", async () => {
  const chat = await createGroupChat(ann, [ben]);
  // Asked through each member's own client, because the answer depends on who is asking.
  const wroteLast = async ({ client }: TestUser) =>
    (await client.from("chat_list").select("wrote_last").eq("id", chat).single()).data?.wrote_last;
  await post(ann, chat);
  expect([await wroteLast(ann), await wroteLast(ben)]).toEqual([true, false]);

  // Ann is the sender of both rows, yet the email notice doesn't count as written by her, while
  // the invitation does.
  await addMessage(chat, ann, "Invoice", { content_type: "email_notification" });
  expect(await wroteLast(ann)).toBe(false);
  await addMessage(chat, ann, "Dinner", { content_type: "meeting_invitation" });
  expect([await wroteLast(ann), await wroteLast(ben)]).toEqual([true, false]);

  await post(ben, chat);
  // Ben's row is the newest, but he too gets false until his `last_read_at` moves forward.
  expect([await wroteLast(ann), await wroteLast(ben)]).toEqual([false, false]);
  await ben.client
    .from("chat_members")
    .update({ last_read_at: new Date().toISOString() })
    .match({ conversation_id: chat, user_id: ben.id })
    .throwOnError();
  expect(await wroteLast(ben)).toBe(true);
});

test("a task, its attachments and its files are their owner's alone", async () => {
  const start = (user: TestUser, columns: object = {}) =>
    user.client
      .from("chat_tasks")
      .insert({ user_id: user.id, chat_id: direct, task_type: "video", ...columns })
      .select()
      .single();
  const { data: task } = await start(ann).throwOnError();
  // The insert names neither column, so both values are filled in by the database.
  expect(task).toMatchObject({ status: "drafting", current_step: 1 });
  // The stranger uses their own user id; what fails is starting a task in a chat they are not in.
  expect((await start(stranger)).error?.code).toBe(REFUSED);
  expect((await start(ann, { expires_at: "2999-01-01" })).error?.code).toBe(REFUSED);

  const file = { task_id: task.id, file_url: "https://files.test/a", file_type: "image", role: "reference" };
  await ann.client.from("task_attachments").insert(file).throwOnError();
  // Ben is a member of the chat the task belongs to, so this shows that membership gives no access
  // to it.
  expect((await ben.client.from("task_attachments").insert(file)).error?.code).toBe(REFUSED);
  expect((await ben.client.from("task_attachments").select()).data).toEqual([]);
  expect((await ben.client.from("chat_tasks").select()).data).toEqual([]);

  // The path is in Ann's folder whoever uploads. A new name each time means Ben's failure can't be
  // a clash with Ann's file.
  const upload = (user: TestUser) =>
    user.client.storage
      .from("task-materials")
      .upload(`${ann.id}/${randomUUID()}.txt`, "hi", { contentType: "text/plain" });
  expect((await upload(ann)).error).toBeNull();
  expect((await upload(ben)).error).not.toBeNull();
});
