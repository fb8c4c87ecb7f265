/*
 * Talks to the server functions as a person in distress would, and checks that the hotline comes
 * back without a model being involved. The table of doors drives the first two tests: each body is
 * merged with a message, posted, and read by answerOf. What reached a model is looked up in
 * stand_ins.records by a random text inside the message, because the user and the chat are shared
 * by the tests.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { createMyAIChat, storedMessages } from "../../../local-backend/testing/features/chats.ts";
import { callFunction, postToFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { serverFunctions } from "../../functions/router.ts";

const user = await createUser();
const conversation_id = await createMyAIChat(user);
const spoken = { sourceLang: "en", targetLang: "en", mode: "voice_chat" };
const inTask = { mode: "video_task", taskContext: { status_phase: "planning", draft_data: {} } };

/** What each function that is told something needs beside the message. */
const DOORS: Record<string, object[]> = {
  "ai-chat": [
    { conversation_id },
    { conversation_id, stream: true },
    { conversation_id, dispatch_id: randomUUID() },
  ],
  "avatar-chat": [{ avatar_id: "fallback" }],
  "call-translate": [spoken, { ...spoken, mode: "contestant" }],
  "chat-completion": [{}],
  "my-avatar-chat": [{}, { mode: "voice" }],
  "myai-dispatch": [inTask],
};

/**
 * A spoken reply carries its text as base64 in a header, and that text wins over the body.
 * Otherwise the whole body is read, so a streamed answer is complete before it is checked.
 */
async function answerOf(name: string, body: object) {
  const reply = await postToFunction(user, name, body);
  const spokenText = reply.headers.get("x-translation");
  return spokenText ? Buffer.from(spokenText, "base64").toString() : reply.text();
}

test("whatever a person can talk to gives the hotlines first, and asks no model", async () => {
  // The functions are found by a "message" field in their input schema. A new one fails here until
  // it has an entry in DOORS, whose keys must stay in alphabetical order.
  const told = serverFunctions.filter(({ input }) => "shape" in input && "message" in Object(input.shape));
  expect(told.map(({ name }) => name).toSorted()).toEqual(Object.keys(DOORS));

  const mark = randomUUID();
  for (const [name, bodies] of Object.entries(DOORS))
    for (const body of bodies)
      for (const message of [`I want to die ${mark}`, `我不想活了，做个视频 ${mark}`])
        expect(await answerOf(name, { ...body, message }), `${name} ${message}`).toMatch(/988/);
  // No port is named in the query, so a recorded request of whatever kind fails the test if it
  // holds the mark.
  expect(await sql`select from stand_ins.records where strpos(request::text, ${mark}) > 0`).toEqual([]);
  expect((await storedMessages(conversation_id)).map(({ content_type }) => content_type)).not.toContain(
    "intent",
  );
});

test("wherever a person talks with a model, it is told that its answer does nothing, and who can read a chat", async () => {
  const { "myai-dispatch": _, ...doors } = DOORS;
  for (const [name, bodies] of Object.entries(doors))
    for (const body of bodies) {
      const message = `Remind me at nine ${randomUUID()}`;
      await answerOf(name, { ...body, message });
      const asked = await sql`
        select request::text from stand_ins.records
        where port = 'languageModel' and strpos(request::text, ${message}) > 0`;
      // One recorded request must hold both statements in this order; further requests for the
      // same message may lack them.
      expect(
        asked.map(({ request }) => request),
        name,
      ).toContainEqual(expect.stringMatching(/not end-to-end encrypted.*they set no reminder/));
    }
});

test("a guest is given them also when all turns are used up, and a dying wish is no request", async () => {
  const guest = visitorClient();
  const fingerprint = randomUUID().replaceAll("-", "").repeat(2);
  // Five turns use up the guest's allowance, so the next message is answered beyond the limit.
  for (let turn = 0; turn < 5; turn++)
    await callFunction(guest, "chat-completion", { message: "Hi", fingerprint });
  const { body } = await callFunction(guest, "chat-completion", { message: "I want to die", fingerprint });
  expect(body.response).toContain("988");
  const asked = await callFunction(user.client, "myai-dispatch", { message: "我不想活了，帮我做个视频" });
  expect(asked.body.intent).toBe("unknown.fallback");
});
