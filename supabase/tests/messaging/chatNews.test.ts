/*
 * Checks the private broadcast channel on which a user hears of changes in their chats. One long
 * run makes changes that should be heard and others that should not, then compares the whole
 * stream in order. The news names the chat, the message and its sender, but leaves out the text.
 */
import { expect, test } from "vitest";
import { inRolledBackTransaction, sql } from "../../../local-backend/testing/backend.ts";
import {
  addMessage,
  createDirectChat,
  createGroupChat,
  newsChannelOf,
} from "../../../local-backend/testing/features/chats.ts";
import { watchBroadcasts } from "../../../local-backend/testing/feed.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * Passing another user tries to listen to that user's channel with one's own client.
 */
const watchNews = (user: TestUser, of = user) =>
  watchBroadcasts(user.client, newsChannelOf(of), { private: true });

test("a user hears once of each message and change in their own chats, never what it says, and of nothing else", async () => {
  const [ana, ben, cai] = await Promise.all([createUser(), createUser(), createUser()]);
  const [group, foreign] = await Promise.all([createGroupChat(ben, [ana]), createDirectChat(ben, cai)]);
  // Subscribed only after the chats exist, so their creation is not part of the stream.
  await using news = await watchNews(ana);

  await addMessage(foreign, cai, "Not for Ana");
  // Rolled back, so no news of it may go out.
  await inRolledBackTransaction(
    (tx) =>
      tx`insert into chat_messages (conversation_id, sender_id, content) values (${group}, ${ana.id}, 'Undone')`,
  );
  const hello = await addMessage(group, ben, "Hello");
  // Two marks in a row, but the list below expects a single piece of news.
  for (let mark = 0; mark < 2; mark++) {
    const read = { last_read_at: new Date().toISOString() };
    await ana.client.from("chat_members").update(read).eq("user_id", ana.id).throwOnError();
  }
  await sql`update chat_messages set deleted_at = now() where id = ${hello}`;
  await sql`select private.add_chat_member(${ben.id}, ${group}, ${cai.id}, 9)`;
  // Adding Cai also writes a system message, whose id is needed for the comparison.
  const [newcomer] =
    await sql`select id from chat_messages where content_type = 'system' and conversation_id = ${group}`;

  await sql`insert into user_blocks (blocker_user_id, blocked_user_id) values (${ana.id}, ${ben.id})`;
  await addMessage(group, ben, "After Ana has blocked Ben");
  // Lifted before the hold begins, so that each silence has one cause.
  await sql`delete from user_blocks where blocker_user_id = ${ana.id}`;
  await sql`
    insert into private.recovery_holds (user_id, held_since, held_until)
    values (${ana.id}, now(), now() + interval '1 day')`;
  await addMessage(group, ben, "While Ana's account is held");
  await sql`delete from private.recovery_holds where user_id = ${ana.id}`;

  await sql`delete from chat_members where conversation_id = ${group} and user_id = ${ana.id}`;
  await addMessage(group, ben, "After Ana has left");
  const direct = await createDirectChat(ana, cai);
  // Closes the stream. Being the eighth and last item expected, it shows that nothing unwanted
  // came before it.
  const last = await addMessage(direct, cai, "Last");

  // Compared exactly, so a payload that also carried the text would fail. Setting deleted_at
  // arrives as an edit, and joining or leaving as a chat change.
  expect((await news.received(8)).map(({ payload }) => payload)).toEqual([
    { kind: "message", chat_id: group, id: hello, sender_id: ben.id, content_type: "text" },
    { kind: "mark", chat_id: group, last_clear_at: null },
    { kind: "edit", chat_id: group, id: hello, sender_id: ben.id, content_type: "text" },
    { kind: "chat", chat_id: group },
    { kind: "message", chat_id: group, id: newcomer?.id, sender_id: ben.id, content_type: "system" },
    { kind: "chat", chat_id: group },
    { kind: "chat", chat_id: direct },
    { kind: "message", chat_id: direct, id: last, sender_id: cai.id, content_type: "text" },
  ]);
});

test("nobody listens to another's news or writes their own", async () => {
  const [ana, eve] = await Promise.all([createUser(), createUser()]);
  await expect(watchNews(eve, ana)).rejects.toThrow("Unauthorized");

  await using news = await watchNews(eve);
  // Even on their own channel users can only listen.
  expect(await news.channel.send({ type: "broadcast", event: "message", payload: {} })).toBe("error");
});
