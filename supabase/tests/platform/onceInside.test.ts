/*
 * Checks that an idempotency key makes a creating call happen once, even when its repeat arrives
 * while the first is still running.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { createOperator } from "../../../local-backend/testing/features/admins.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

// The orders are functions, so users and times are made when the test runs, not when the table is
// read.
test.each([
  ["create-group-conversation", async () => ({ title: "Us", memberUserIds: [(await createUser()).id] })],
  ["create-activity-session", () => ({ title: "Plans", scheduled_at: new Date(Date.now() + 60_000) })],
  [
    "announcement-publish",
    () => ({ create: { title: "News", body: "-", target_filter: {} }, publish: false }),
  ],
])("%s does it once for a key, and gives a repeat the first reply", async (name, order) => {
  const { client } = await createOperator();
  const body = { ...(await order()), idempotency_key: randomUUID() };
  const [first, second] = await Promise.all([
    callFunction(client, name, body),
    callFunction(client, name, body),
  ]);
  expect(first.status).toBe(200);
  expect(second).toEqual(first);
  // The same order under a new key must give another reply, which proves that the key, not equal
  // content, made the two match.
  expect((await callFunction(client, name, { ...body, idempotency_key: randomUUID() })).body).not.toEqual(
    first.body,
  );
});
