/*
 * Checks that the database does not take a device's time for read and clear marks at its word, but
 * keeps them from running ahead of its own clock or moving back.
 */
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createDirectChat } from "../../../local-backend/testing/features/chats.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

test("a mark from a fast clock hides nothing that is written later, and one from a slow device undoes none", async () => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const chat = await createDirectChat(ann, ben);
  // Ten minutes ahead, then ten behind. Stored as sent, either would fall outside the five minutes
  // up to now that are checked below.
  for (const ahead of [600_000, -600_000]) {
    const time = new Date(Date.now() + ahead).toISOString();
    const marks = { last_read_at: time, last_clear_at: time };
    await ann.client.from("chat_members").update(marks).eq("user_id", ann.id).throwOnError();
  }
  const [stored] = await sql`
    select last_read_at between now() - interval '5 minutes' and now() as read,
      last_clear_at between now() - interval '5 minutes' and now() as cleared
    from chat_members where conversation_id = ${chat} and user_id = ${ann.id}`;
  expect(stored).toEqual({ read: true, cleared: true });
});
