/*
 * Checks what happens to a direct chat after one of its two people has deleted it. Deleting
 * removes that person's membership, while the chat and its messages stay for the other. A new
 * message from the other person restores the membership with a clearing mark that keeps the older
 * messages out of view, unless the sender is blocked.
 */
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import {
  addMessage,
  createDirectChat,
  newsChannelOf,
} from "../../../local-backend/testing/features/chats.ts";
import { watchBroadcasts } from "../../../local-backend/testing/feed.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/** Ann has deleted her chat with Ben. */
async function deletedChat() {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const id = await createDirectChat(ann, ben);
  await addMessage(id, ben, "Old");
  // Done with Ann's own client, so the row rules apply as they would for her.
  await ann.client
    .from("chat_members")
    .delete()
    .match({ conversation_id: id, user_id: ann.id })
    .throwOnError();
  const write = (content: string) =>
    ben.client
      .from("chat_messages")
      .insert({ conversation_id: id, sender_id: ben.id, content })
      .throwOnError();
  return { ann, ben, id, write };
}

const listOf = async (user: TestUser) => (await user.client.from("chat_list").select().throwOnError()).data;

/**
 * Reads what lies after the chat's clearing mark. The query names no chat, so it suits a user who
 * has just one.
 */
async function shownTo(user: TestUser) {
  const [chat] = await listOf(user);
  const read = user.client.from("chat_messages").select("content").gt("created_at", chat?.last_clear_at);
  return (await read.order("content").throwOnError()).data.map(({ content }) => content);
}

test("the other person keeps the chat by name, and their next messages bring it back without its history", async () => {
  const { ann, ben, id, write } = await deletedChat();
  const profiles = (user: TestUser) =>
    callFunction(user.client, "chat-member-profiles", { conversation_id: id });
  expect(await listOf(ben)).toMatchObject([{ peer_name: ann.displayName }]);
  expect(JSON.stringify(await profiles(ben))).toContain(ann.zumiNumber);
  // Ann is no longer a member, so the names are closed to her.
  expect(await profiles(ann)).toMatchObject({ status: 403 });

  // Listening starts before the message is written, or its news could be missed.
  await using news = await watchBroadcasts(ann.client, newsChannelOf(ann), { private: true });
  await write("New");
  // The chat is announced before its message, so a listener knows the chat by the time the message
  // arrives.
  expect(await news.received(2)).toMatchObject([
    { payload: { kind: "chat" } },
    { payload: { kind: "message" } },
  ]);
  expect(await listOf(ann)).toMatchObject([{ id, member_count: 2, last_message_preview: "New" }]);
  // The old message is still stored, but lies before the mark.
  expect(await shownTo(ann)).toEqual(["New"]);
});

test("starting the chat anew does not bring back what the other person deleted", async () => {
  const { ann, ben, write } = await deletedChat();
  // Ben founds the chat again before he writes, and Ann's mark has to survive that.
  await createDirectChat(ben, ann);
  await write("New");
  expect(await shownTo(ann)).toEqual(["New"]);
});

test("a blocked person's message does not bring the chat back", async () => {
  const { ann, ben, id } = await deletedChat();
  await sql`insert into user_blocks (blocker_user_id, blocked_user_id) values (${ann.id}, ${ben.id})`;
  // Errors are not thrown here, because what counts is Ann's list, whether or not the insert is
  // refused.
  await ben.client
    .from("chat_messages")
    .insert({ conversation_id: id, sender_id: ben.id, content: "Hello?" });
  expect(await listOf(ann)).toEqual([]);
});
