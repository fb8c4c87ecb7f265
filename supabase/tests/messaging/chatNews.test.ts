import { expect, test } from "vitest";
import { inRolledBackTransaction, sql } from "../../../local-backend/testing/backend.ts";
import {
  addMessage,
  createDirectChat,
  createGroupChat,
} from "../../../local-backend/testing/features/chats.ts";
import { watchBroadcasts } from "../../../local-backend/testing/feed.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

const watchNews = (user: TestUser, of = user) =>
  watchBroadcasts(user.client, `chats:${of.id}`, { private: true });

test("a user hears once of each message and change in their own chats, and of nothing else", async () => {
  const [ana, ben, cai] = await Promise.all([createUser(), createUser(), createUser()]);
  const [group, foreign] = await Promise.all([createGroupChat(ben, [ana]), createDirectChat(ben, cai)]);
  await using news = await watchNews(ana);

  await addMessage(foreign, cai, "Not for Ana");
  await inRolledBackTransaction(
    (tx) =>
      tx`insert into chat_messages (conversation_id, sender_id, content) values (${group}, ${ana.id}, 'Undone')`,
  );
  const messageId = await addMessage(group, ben, "Hello");
  await sql`update chat_messages set deleted_at = now() where id = ${messageId}`;
  await sql`insert into user_blocks (blocker_user_id, blocked_user_id) values (${ana.id}, ${ben.id})`;
  await addMessage(group, ben, "After Ana has blocked Ben");
  await sql`delete from user_blocks where blocker_user_id = ${ana.id}`;
  await sql`delete from chat_members where conversation_id = ${group} and user_id = ${ana.id}`;
  await addMessage(group, ben, "After Ana has left");
  await addMessage(await createDirectChat(ana, cai), cai, "Last");

  await expect.poll(() => news.events.at(-1)?.payload).toEqual({ sender_id: cai.id });
  expect(news.events.slice(0, 2)).toEqual([
    { event: "message", payload: { sender_id: ben.id } },
    { event: "chat", payload: {} },
  ]);
  expect(news.events.filter(({ event }) => event === "message")).toHaveLength(2);
});

test("nobody listens to another's news or writes their own", async () => {
  const [ana, eve] = await Promise.all([createUser(), createUser()]);
  await expect(watchNews(eve, ana)).rejects.toThrow("Unauthorized");

  await using news = await watchNews(eve);
  expect(await news.channel.send({ type: "broadcast", event: "message", payload: {} })).toBe("error");
});
