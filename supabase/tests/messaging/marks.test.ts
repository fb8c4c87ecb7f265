import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createDirectChat } from "../../../local-backend/testing/features/chats.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

test("a read or clear mark from a fast clock hides nothing that is written later", async () => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const chat = await createDirectChat(ann, ben);
  const soon = new Date(Date.now() + 600_000).toISOString();
  const marks = { last_read_at: soon, last_clear_at: soon };
  await ann.client.from("chat_members").update(marks).eq("user_id", ann.id).throwOnError();
  const [stored] = await sql`
    select last_read_at <= now() as read, last_clear_at <= now() as cleared
    from chat_members where conversation_id = ${chat} and user_id = ${ann.id}`;
  expect(stored).toEqual({ read: true, cleared: true });
});
