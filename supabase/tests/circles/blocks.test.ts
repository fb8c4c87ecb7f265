import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { ring } from "../../../local-backend/testing/features/calls.ts";
import {
  addMessage,
  createDirectChat,
  createGroupChat,
} from "../../../local-backend/testing/features/chats.ts";
import { createUserWithQuon } from "../../../local-backend/testing/features/money.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

const toggle = (user: TestUser, targetUserId: string, action: string) =>
  callFunction(user.client, "user-block-toggle", { targetUserId, action });

test("a block closes every road from the blocked user, and only from them, until it is lifted", async () => {
  const [ann, ben, cy] = await Promise.all([createUser(), createUserWithQuon(10), createUser()]);
  const [chat, group] = await Promise.all([createDirectChat(ann, ben), createGroupChat(ben, [cy])]);
  const write = ({ client, id }: TestUser) =>
    client
      .from("chat_messages")
      .insert({ conversation_id: chat, sender_id: id, content: "Hi" })
      .throwOnError();
  const add = (to: string, user: TestUser) =>
    sql`select private.add_chat_member(${ben.id}, ${to}, ${user.id}, 9)`;
  const send = (kind: string) =>
    sql`select private.send_quon(${randomUUID()}, ${kind}, ${ben.id}, ${ann.id}, 1, null)`;
  const roads: Record<string, () => PromiseLike<unknown>> = {
    message: () => write(ben),
    "card by the server": () => addMessage(chat, ben, "Join", { content_type: "meeting_invitation" }),
    call: () => ring(ben, ann),
    transfer: () => send("direct"),
    "red packet": () => send("redpacket"),
    "new group": () => createGroupChat(ben, [cy, ann]),
    "adding to a group": () => add(group, ann),
    "making the chat a group": () => add(chat, cy),
  };

  await toggle(ann, ben.id, "block");
  expect((await toggle(ann, ben.id, "block")).body.data).toEqual({ blocked: true });
  for (const [name, take] of Object.entries(roads)) {
    await expect(take(), name).rejects.toMatchObject({ message: "blocked_by_recipient" });
  }
  await write(ann);
  expect((await ben.client.from("user_blocks").select()).data).toEqual([]);

  expect((await toggle(ann, ben.id, "unblock")).body.data).toEqual({ blocked: false });
  for (const take of Object.values(roads)) await take();
});

test("a blocked user starts no chat, and nobody blocks themselves or an unknown user", async () => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  await toggle(ann, ben.id, "block");
  await expect(createDirectChat(ben, ann)).rejects.toThrow("blocked_by_recipient");
  expect((await toggle(ann, ann.id.toUpperCase(), "block")).status).toBe(400);
  expect((await toggle(ann, randomUUID(), "block")).status).toBe(404);
});
