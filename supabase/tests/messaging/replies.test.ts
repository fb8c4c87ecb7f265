/*
 * Exercises the keyword check and My AI's chat answers, mostly by calling the functions as a
 * signed-in user and then reading what was stored. A test first adds messages to a fresh chat,
 * then asks, then compares the reply with the stored rows. What the model was told is read from
 * the requests in stand_ins.records, found there by a random text in the question. Two tests call
 * streamAnswer directly instead, with a generator in the model's place, to control where an answer
 * breaks off or how long it gets.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { runJob, sql } from "../../../local-backend/testing/backend.ts";
import {
  addMessage,
  createDirectChat,
  createMyAIChat,
  storedMessages,
} from "../../../local-backend/testing/features/chats.ts";
import { callFunction, postToFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { streamAnswer } from "../../functions/messaging/streamAnswer.ts";

test("an enabled keyword gets a gentle reply and a log row, but never stops a money marker", async () => {
  const user = await createUser();
  // The random region ties the log rows to this test's keywords, so that the count at the end is
  // not disturbed by other rows.
  const [keyword, disabled, region] = [randomUUID(), randomUUID(), randomUUID().slice(0, 8)];
  const spaced = `two  blanks ${keyword.slice(0, 8)}`;
  await sql`
    insert into compliance_keywords (category, keyword, enabled, region_scope)
    values ('illegal', ${keyword}, true, ${region}), ('illegal', ${disabled}, false, ${region}),
      ('illegal', ${spaced}, true, ${region})`;
  const check = async (text: string) =>
    (await callFunction(user.client, "compliance-check", { text, entry_point: "group_chat", language: "zh" }))
      .body.data;

  expect(await check(`look: ${keyword.toUpperCase()}!`)).toMatchObject({
    allow: false,
    reply: expect.stringContaining("违法"),
  });
  // Only a text that is nothing but the marker passes. With words after it, the same marker is
  // checked like other text.
  expect(await check(`🧧RP::${keyword} and more`)).toMatchObject({ allow: false });
  expect(await check(`🧧RP::${keyword}`)).toEqual({ allow: true });
  expect(await check(disabled)).toEqual({ allow: true });
  expect(await check(`look: ${spaced}`)).toMatchObject({ allow: false });

  // The three refused texts are logged: the upper-case one, the marker with more text and the one
  // with two blanks. The two allowed ones leave no row.
  expect(await sql`select entry_point from compliance_log where region = ${region}`).toHaveLength(3);
  expect((await user.client.from("compliance_keywords").select()).data).toEqual([]);
});

test("My AI streams its answer, knowing its user's time and the recent turns but not the cleared or burned ones, nor notices", async () => {
  const user = await createUser();
  const chat = await createMyAIChat(user);
  const message = `And tomorrow? ${randomUUID()}`;
  await addMessage(chat, user, "cleared");
  // Must run while "cleared" is the chat's only message, since the subquery may give just one row.
  // The clearing time then equals that message's own time, so this also covers the boundary: a
  // message of exactly that moment counts as cleared.
  await sql`
    update chat_members set last_clear_at = (select created_at from chat_messages where conversation_id = ${chat})
    where conversation_id = ${chat}`;
  await addMessage(chat, user, "🔥burned");
  await addMessage(chat, user, "Is it sunny?");
  await addMessage(chat, user, "Sunny today.", { content_type: "ai" });
  await addMessage(chat, user, "“Say yes” asks", { content_type: "ai", metadata: { is_notice: true } });
  await addMessage(chat, user, message);

  // The question is stored already, hence skip_persist_user. 16:00 UTC on March 7 is 01:00 on
  // March 8 in Tokyo, so the date expected below appears only if the time zone is applied.
  const { data } = await user.client.functions.invoke<Response>("ai-chat", {
    body: {
      conversation_id: chat,
      message,
      stream: true,
      skip_persist_user: true,
      client_time: "2026-03-07T16:00:00.000Z",
      client_timezone: "Asia/Tokyo",
    },
  });
  // Events are separated by blank lines. The closing [DONE] is not JSON and has to be taken off
  // before the rest is parsed.
  const events = (await data?.text())?.trim().split("\n\n") ?? [];
  expect(events.pop()).toBe("data: [DONE]");
  const [begun, ...pieces] = events.map((event) => JSON.parse(event.slice("data: ".length)));
  expect(pieces.length).toBeGreaterThan(1);
  // The first event brings the stored row with the beginning of the answer, and the later ones
  // only what is added to it. Joined in order they must equal the stored content.
  const answer = [begun.row.content, ...pieces.map((piece) => piece.choices[0].delta.content)].join("");
  expect(answer).toContain(message);
  // Six messages were added above, so what follows them is the answer alone, under the id that the
  // first event announced.
  expect((await storedMessages(chat)).slice(6)).toMatchObject([{ id: begun.row.id, content: answer }]);

  const [asked] =
    await sql`select request from stand_ins.records where strpos(request::text, ${message}) > 0`;
  expect(asked?.request.turns[0].content).toContain("Sunday, March 8, 2026");
  expect(asked?.request.turns.slice(1)).toEqual([
    // Said on another day than the device's.
    { role: "user", content: expect.stringMatching(/^\[\w+, \w+ \d+, \d{4}\] Is it sunny\?$/) },
    { role: "assistant", content: "Sunny today." },
    { role: "user", content: message },
  ]);
});

// Length decides, not the number of messages: forty texts of 7 characters make 280 and keep the
// first words in the prompt, while twenty of 1,600 make 32,000 and push them out.
test.each([
  ["forty short texts", true, "Lovely!", 40],
  ["twenty long answers", false, "Lovely! ".repeat(200), 20],
])("after %s, My AI still knows its user's first words: %s", async (_, knows, answer, count) => {
  const user = await createUser();
  const conversation_id = await createMyAIChat(user);
  const [secret, message] = [randomUUID(), randomUUID()];
  await addMessage(conversation_id, user, secret);
  for (let told = 0; told < count; told++)
    await addMessage(conversation_id, user, answer, { content_type: "ai" });
  await callFunction(user.client, "ai-chat", { conversation_id, message });
  const prompts = await sql`
    select strpos(request::text, ${secret}) > 0 as knows from stand_ins.records
    where strpos(request::text, ${message}) > 0`;
  // Expecting a single row also shows that the model was asked just once with this message.
  expect(prompts).toMatchObject([{ knows }]);
});

test("an answer is completed when its asker has left, and asking again gives no second one", async () => {
  const user = await createUser();
  const conversation_id = await createMyAIChat(user);
  const message = "Why is the sky blue?";
  const message_id = await addMessage(conversation_id, user, message);
  const ask = () =>
    postToFunction(user, "ai-chat", {
      conversation_id,
      message,
      message_id,
      stream: true,
      skip_persist_user: true,
    });
  // Leaves out the question, which is the first message of the chat.
  const answers = async () => (await storedMessages(conversation_id)).slice(1).map(({ content }) => content);

  // Two requests for the same message_id run at once, and both readers leave without reading. The
  // answer must still be finished, and by one of them only.
  const [left, again] = await Promise.all([ask(), ask()]);
  await Promise.all([left.body?.cancel(), again.body?.cancel()]);
  // Polls because the answer is completed after the readers have gone. The third request has to
  // wait for this, as it is meant to find a finished answer.
  await expect.poll(answers).toEqual([expect.stringContaining("really answer.")]);
  expect(await (await ask()).text()).toContain("really answer.");
  expect(await answers()).toHaveLength(1);
});

test("an answer that the model breaks off is written anew later, once and only when nobody writes it", async () => {
  const user = await createUser();
  const conversation_id = await createMyAIChat(user);
  const turns = [{ role: "user" as const, content: "Why is the sky blue?" }];
  // Fails after its first piece, so that a partial answer is stored and its writing ends with an
  // error.
  async function* pieces() {
    yield "The sky";
    throw new Error("The connection was reset");
  }
  const written: Promise<unknown>[] = [];
  const question = { conversation_id, sender_id: user.id, message_id: undefined, turns };
  const context = {
    sql,
    asCaller: () => user.client,
    // Collects the work that goes on after the response, so that the test can wait for it and see
    // its error.
    afterReply: (work: Promise<unknown>) => written.push(work),
  };
  const { body } = await streamAnswer(pieces(), question, context);
  await body?.cancel();
  await expect(Promise.all(written)).rejects.toThrow("reset");

  const answers = async () => (await storedMessages(conversation_id)).map(({ content }) => content);
  // The answer was begun a moment ago and might still be in writing, so the job must leave it as
  // it is.
  await runJob("finish-answers");
  expect(await answers()).toEqual(["The sky"]);

  // Makes the answer look abandoned without waiting. After four minutes the job takes it up and
  // replaces the partial text instead of adding a second message.
  await sql`
    update private.growing_answers set begun_at = now() - interval '4 minutes' where turns = ${sql.json(turns)}`;
  await runJob("finish-answers");
  expect(await answers()).toEqual([expect.stringContaining("really answer.")]);
  // With its row gone, a later run of the job has nothing left to write anew.
  expect(await sql`select from private.growing_answers where turns = ${sql.json(turns)}`).toEqual([]);
});

test("of an answer that runs on and on, the beginning is kept", async () => {
  const user = await createUser();
  const conversation_id = await createMyAIChat(user);
  async function* pieces() {
    yield "A table:";
    yield "-".repeat(30_000);
  }
  const question = { conversation_id, sender_id: user.id, message_id: undefined, turns: [] };
  const context = { sql, asCaller: () => user.client, afterReply() {} };
  expect(await (await streamAnswer(pieces(), question, context)).text()).toContain("[DONE]");
  // "A table:" has 8 characters, and with 19,992 dashes the stored text comes to 20,000 of the
  // 30,008 produced. The stream still ends normally.
  expect(await storedMessages(conversation_id)).toMatchObject([
    { content: expect.stringMatching(/^A table:-{19992}$/) },
  ]);
});

test("without a stream My AI stores its answer, and only in the caller's own My AI chat", async () => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const [own, others, direct] = await Promise.all([
    createMyAIChat(ann),
    createMyAIChat(ben),
    createDirectChat(ann, ben),
  ]);
  const ask = async (conversation_id: string) =>
    (await callFunction(ann.client, "ai-chat", { conversation_id, message: "Hi", skip_persist_user: true }))
      .status;

  // Being a member is not enough: Ann belongs to the direct chat too, yet is refused there as in
  // Ben's My AI chat.
  expect(await Promise.all([own, others, direct].map(ask))).toEqual([200, 403, 403]);
  expect(await storedMessages(own)).toMatchObject([{ content_type: "ai" }]);

  const tooLong = { conversation_id: own, message: "x".repeat(9000) };
  expect((await callFunction(ann.client, "ai-chat", tooLong)).status).toBe(400);
});
