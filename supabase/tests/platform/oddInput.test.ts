/*
 * Sends server functions well-formed JSON with awkward content and checks nothing but the status.
 * Text that can be mended or cut is expected to succeed with 200, while a bad key in a stored
 * value is the caller's error, 400.
 */
import { beforeAll, expect, test } from "vitest";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * An emoji is two UTF-16 units, and the first alone has no UTF-8 form. PostgreSQL's jsonb refuses
 * such a half, as it does a NUL.
 */
const HALF_AN_EMOJI = "😀".charAt(0);

/** A turn that is cut at any even length is cut inside an emoji. */
const history = [{ role: "user", content: `a${"😀".repeat(5000)}` }];

let user: TestUser;
beforeAll(async () => {
  user = await createUser();
});

test.each([
  ["translate", "half an emoji", { text: HALF_AN_EMOJI, from_lang: "en", to_lang: "fr" }, 200],
  [
    "write-express-memory",
    "half an emoji",
    { intent: "memory", stage: "done", answers: { q1: HALF_AN_EMOJI, q2: "", q3: "" } },
    200,
  ],
  [
    "admin-config-update",
    "half an emoji in a key",
    { param_key: "a", new_value: { [HALF_AN_EMOJI]: 1 } },
    400,
  ],
  ["admin-config-update", "a NUL in a key", { param_key: "a", new_value: { "\0": 1 } }, 400],
  ["chat-completion", "a long turn", { message: "Hi", history }, 200],
  ["my-avatar-chat", "a long turn", { message: "Hi", history }, 200],
  [
    "myai-dispatch",
    "a brief that is no text",
    {
      message: "A cat",
      mode: "video_task",
      taskContext: { draft_data: { creative_brief: { toString: 1 } } },
    },
    200,
  ],
])("%s copes with %s", async (name, _oddity, body, status) => {
  // In the last case toString is a number, so turning that brief into a string would throw a
  // TypeError.
  expect((await callFunction(user.client, name, body)).status).toBe(status);
});
