/*
 * Checks what members of a chat can learn about each other and about the time before they joined.
 * People are added through the `chat-member-add` function and leave by deleting their own member
 * row, and each test then compares what the different clients can read. The last test does the
 * same for folders in file storage.
 */
import { expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import {
  addMessage,
  createDirectChat,
  createGroupChat,
  introduce,
} from "../../../local-backend/testing/features/chats.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

async function readBy({ client }: TestUser, conversation_id: string) {
  const read = client.from("chat_messages").select("content").match({ conversation_id }).order("created_at");
  return (await read.throwOnError()).data.map(({ content }) => content);
}

async function threeUsers() {
  const users = await Promise.all([createUser(), createUser(), createUser()]);
  await introduce(...users);
  return users;
}

/**
 * The first user acts and the second is the one added. Calls that share a key count as one
 * request.
 */
const add = ({ client }: TestUser, conversation_id: string, { id }: TestUser, key?: string) =>
  callFunction(client, "chat-member-add", { conversation_id, user_id: id, idempotency_key: key });

/**
 * Deletes the caller's own member row, which is different from being removed by someone else.
 */
const leave = ({ client, id }: TestUser, conversation_id: string) =>
  client.from("chat_members").delete().match({ conversation_id, user_id: id }).throwOnError();

test("a third person gets a new group, once, and what two people write to each other stays between them", async () => {
  const [ann, ben, cat] = await threeUsers();
  const chat = await createDirectChat(ann, ben);
  await addMessage(chat, ben, "secret");
  // The second call starts only after the first has finished, so it is a true repeat with the same
  // key.
  const replies = [await add(ben, chat, cat, "one"), await add(ben, chat, cat, "one")];
  const [group, repeated] = replies.map(({ body }) => body.data.conversation);
  expect(group).toMatchObject({ type: "group", member_count: 3 });
  expect(repeated.id).toBe(group.id);

  // Ann had written it before the network was back.
  const late = { conversation_id: chat, sender_id: ann.id, content: "for Ben" };
  // The direct chat stays usable after the group is made, and a message sent to it goes to Ben
  // alone.
  await ann.client.from("chat_messages").insert(late).throwOnError();
  expect(await readBy(ben, chat)).toEqual(["secret", "for Ben"]);
  // The only row Cat can read is the new group's system line; "secret" and "for Ben" are absent.
  expect((await cat.client.from("chat_messages").select("content_type, conversation_id")).data).toEqual([
    { content_type: "system", conversation_id: group.id },
  ]);
  // Asking for the direct chat again finds the old one, so making the group did not replace it.
  expect(await createDirectChat(ann, ben)).toBe(chat);
});

test("whoever joins a group, or joins it again, reads on from there", async () => {
  const [ann, ben, cat] = await threeUsers();
  const group = await createGroupChat(ann, [ben, cat]);
  const preview = async () =>
    (await cat.client.from("chat_list").select("last_message_preview").eq("id", group).single()).data;
  await addMessage(group, ann, "before");
  // Ann removes Cat here; Cat doesn't leave by herself. The next message is written while Cat is
  // away.
  await ann.client
    .from("chat_members")
    .delete()
    .match({ conversation_id: group, user_id: cat.id })
    .throwOnError();
  await addMessage(group, ann, "about Cat");
  await add(ben, group, cat);
  expect(await preview()).toEqual({ last_message_preview: "➕ New member" });

  const burn = await addMessage(group, ann, "🔥gone");
  await sql`update chat_messages set deleted_at = now() where id = ${burn}`;
  // With the burn message deleted, the preview returns to the line about Cat's joining.
  expect(await preview()).toEqual({ last_message_preview: "➕ New member" });

  await addMessage(group, ann, "welcome");
  // The null is the system line, which has no text; the deleted burn message is not listed at all.
  // Cat gets neither "before", though she was a member then, nor "about Cat".
  expect(await readBy(cat, group)).toEqual([null, "welcome"]);
  expect(await readBy(ben, group)).toEqual(["before", "about Cat", null, "welcome"]);
  // `single()` fails unless there is exactly one system line, and Ben, who did the adding, is its
  // sender.
  const { data: line } = await ben.client
    .from("chat_messages")
    .select("sender_id, metadata")
    .match({ conversation_id: group, content_type: "system" })
    .single();
  expect(line).toEqual({ sender_id: ben.id, metadata: { added_user_id: cat.id } });
});

test("one who has left a group can be put back once, and by leaving again stays out", async () => {
  const [ann, ben, cat] = await threeUsers();
  const group = await createGroupChat(ann, [ben, cat]);
  await leave(cat, group);
  expect((await add(ann, group, cat)).status).toBe(200);
  await leave(cat, group);
  // After leaving twice, nobody can add Cat, not even Ann, who made the group.
  for (const adder of [ann, ben]) expect((await add(adder, group, cat)).body.error.code).toBe("has_left");
});

test("only oneself sees when one has read or cleared a chat", async () => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  // Ann and Ben swap places as creator, so the rule is tried in both kinds of chat and for both
  // positions.
  for (const chat of [await createDirectChat(ann, ben), await createGroupChat(ben, [ann])]) {
    const marks = { last_read_at: new Date().toISOString(), last_clear_at: new Date().toISOString() };
    const own = ann.client.from("chat_members").update(marks);
    await own.match({ conversation_id: chat, user_id: ann.id }).throwOnError();

    for (const mark of ["last_read_at", "last_clear_at"]) {
      // Naming the column is an error in itself, so Ben gets a refusal and not an empty value.
      const read = ben.client.from("chat_members").select(mark).eq("conversation_id", chat);
      expect((await read).error?.code).toBe("42501");
      // Filtering is refused as well. Otherwise Ben could narrow down the time by moving the date
      // and watching which rows match.
      const guess = ben.client.from("chat_members").select("id").gt(mark, "2020-01-01");
      expect((await guess).error?.code).toBe("42501");
    }
    // Ann still gets her own marks, through `chat_list`.
    const listed = ann.client.from("chat_list").select("last_read_at, last_clear_at").eq("id", chat);
    expect((await listed.single()).data?.last_clear_at).not.toBeNull();
  }
});

test.each(["task-materials", "avatars", "published-media", "creator-assets"])(
  "nobody lists another's folder in %s",
  async (bucket) => {
    const [owner, stranger] = await Promise.all([createUser(), createUser()]);
    const picture = new Blob(["picture"], { type: "image/png" });
    // The upload has to succeed, or the empty listings below would prove nothing.
    expect((await owner.client.storage.from(bucket).upload(`${owner.id}/a.png`, picture)).error).toBeNull();
    for (const client of [stranger.client, visitorClient()])
      for (const folder of ["", owner.id])
        expect((await client.storage.from(bucket).list(folder)).data ?? []).toEqual([]);
  },
);
