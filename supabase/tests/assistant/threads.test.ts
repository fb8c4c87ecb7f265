/*
 * Works on conversations and their messages straight through the users' clients, so the database's
 * own rules are what is tested. A thread is started, written to and deleted, by its owner and by a
 * stranger, and the owner's feed must report the deletion.
 */
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { watchTable } from "../../../local-backend/testing/feed.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

const startThread = (user: TestUser, type: string) =>
  user.client
    .from("conversations")
    .insert({ user_id: user.id, type, title: "A thread" })
    .select("id")
    .single();

test("a thread and its messages are their owner's alone, and go together", async () => {
  const [owner, stranger] = await Promise.all([createUser(), createUser()]);
  const conversation_id = (await startThread(owner, "my_ai")).data?.id ?? "";
  // The writer and the user_id are separate so that the stranger can try under both names.
  const write = (writer: TestUser, user_id: string) =>
    writer.client
      .from("conversation_messages")
      .insert({ conversation_id, user_id, role: "user", content: "x".repeat(150) });

  expect((await write(owner, owner.id)).error).toBeNull();
  expect((await write(stranger, stranger.id)).error?.code).toBe("42501");
  expect((await write(stranger, owner.id)).error?.code).toBe("42501");
  expect((await stranger.client.from("conversation_messages").select()).data).toEqual([]);
  // A forbidden delete gives no error; the empty list shows that no row was touched.
  expect(
    (await stranger.client.from("conversations").delete().eq("id", conversation_id).select()).data,
  ).toEqual([]);
  // The message has 150 characters, of which the thread keeps the first 100.
  expect((await owner.client.from("conversations").select("last_message")).data).toEqual([
    { last_message: "x".repeat(100) },
  ]);

  // The feed must be open before the delete, or the event would be missed.
  await using feed = await watchTable(owner.client, "conversations", `user_id=eq.${owner.id}`);
  await owner.client.from("conversations").delete().eq("id", conversation_id);
  await expect
    .poll(() => feed.events.at(-1))
    .toMatchObject({ eventType: "DELETE", old: { id: conversation_id } });
  expect(
    await sql`select from conversation_messages where conversation_id = ${conversation_id}`,
  ).toHaveLength(0);
});

test.each([
  ["my_ai", 1],
  ["ai_call", 2],
])("starting two %s threads at once makes %i", async (type, count) => {
  const user = await createUser();
  const results = await Promise.all([startThread(user, type), startThread(user, type)]);
  // An insert that is refused has no data, so this counts the threads made.
  expect(results.filter(({ data }) => data)).toHaveLength(count);
});
