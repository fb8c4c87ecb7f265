/*
 * Calls `findOrCreateMyAIChat` under three kinds of trouble and compares the ids it gives with the
 * user's memberships in the database.
 */
import "./device.ts";
import { expect, test } from "vitest";
import { findOrCreateMyAIChat } from "@/core/chat/myAIChat";
import { sql } from "../../../local-backend/testing/backend.ts";
import { signIn } from "./signIn.ts";

test("a user has one My AI chat and is in it, after a race, a lost membership and a stale id", async () => {
  const user = await signIn();
  const chatsOfUser = async () =>
    (await sql`select conversation_id from chat_members where user_id = ${user.id}`).map(
      (member) => member.conversation_id,
    );

  // Three calls race. The set folds equal ids, so a second chat would show up as an extra id or
  // membership.
  const ids = new Set(await Promise.all([1, 2, 3].map(() => findOrCreateMyAIChat(user.id))));
  expect([...ids]).toEqual(await chatsOfUser());
  // Else what My AI tells before the chat is first opened would never be marked as unread.
  expect(await sql`select from chat_members where user_id = ${user.id} and last_read_at is null`).toEqual([]);

  // The chat itself remains, so the same id must come back.
  await sql`delete from chat_members where user_id = ${user.id}`;
  await findOrCreateMyAIChat(user.id);
  expect(await chatsOfUser()).toEqual([...ids]);

  // Now the chat is gone, and an id remembered from before would match no membership.
  await sql`delete from chat_conversations where created_by = ${user.id}`;
  expect([await findOrCreateMyAIChat(user.id)]).toEqual(await chatsOfUser());
});
