import { expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { addMessage, createDirectChat } from "../../../local-backend/testing/features/chats.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

async function readBy({ client }: TestUser, conversation_id: string) {
  const read = client.from("chat_messages").select("content").match({ conversation_id }).order("created_at");
  return (await read.throwOnError()).data.map(({ content }) => content);
}

/** Ann and Ben's direct chat with one secret in it, to which Ann has added Cat and Dan. */
async function grownChat() {
  const [ann, ben, cat, dan] = await Promise.all([createUser(), createUser(), createUser(), createUser()]);
  const chat = await createDirectChat(ann, ben);
  const secret = await addMessage(chat, ben, "secret");
  const add = ({ id }: TestUser) =>
    callFunction(ann.client, "chat-member-add", { conversation_id: chat, user_id: id });
  await add(cat);
  await add(dan);
  return { ann, ben, cat, dan, chat, secret, add };
}

test("what two people wrote reaches no later member by a read or the preview", async () => {
  const { ann, ben, cat, dan, chat, secret } = await grownChat();
  const preview = async () =>
    (await dan.client.from("chat_list").select("last_message_preview").eq("id", chat).single()).data;
  expect(await preview()).toEqual({ last_message_preview: null });

  const burn = await addMessage(chat, ann, "🔥gone");
  await sql`update chat_messages set deleted_at = now() where id = ${burn}`;
  expect(await preview()).toEqual({ last_message_preview: null });

  await ben.client.from("chat_messages").update({ metadata: {} }).eq("id", secret).throwOnError();
  await addMessage(chat, ann, "welcome");

  await cat.client.from("chat_members").update({ last_clear_at: null }).eq("user_id", cat.id).throwOnError();
  for (const late of [cat, dan]) expect(await readBy(late, chat)).toEqual(["welcome"]);
  expect(await readBy(ben, chat)).toEqual(["secret", "welcome"]);
});

test("neither of the first two removes the other, and one who leaves gets the history back", async () => {
  const { ann, ben, cat, chat, add } = await grownChat();
  const remove = ({ client }: TestUser, { id }: TestUser) =>
    client.from("chat_members").delete().match({ conversation_id: chat, user_id: id }).select("id");

  expect((await remove(ann, ben)).error?.message).toBe("cofounder_stays");
  // Whichever of the two rows goes first.
  for (const reader of [ann, ben]) {
    await sql`update chat_members set last_read_at = now() where user_id = ${reader.id}`;
    const both = ann.client.from("chat_members").delete().in("user_id", [ann.id, ben.id]);
    expect((await both).error?.message).toBe("cofounder_stays");
  }
  expect((await remove(ben, ann)).data).toEqual([]);
  expect((await remove(ann, cat)).data).toHaveLength(1);
  expect((await remove(ben, ben)).data).toHaveLength(1);
  await add(ben);
  expect(await readBy(ben, chat)).toEqual(["secret"]);
});

test("a burned message is gone for its recipient", async () => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const chat = await createDirectChat(ann, ben);
  const id = await addMessage(chat, ann, "4711", { burn: true });
  expect(await readBy(ben, chat)).toEqual(["4711"]);

  await ann.client.from("chat_messages").update({ deleted_at: "now" }).eq("id", id).throwOnError();
  expect(await readBy(ben, chat)).toEqual([]);
});

test.each(["task-materials", "avatars", "published-media", "creator-assets"])(
  "nobody lists another's folder in %s",
  async (bucket) => {
    const [owner, stranger] = await Promise.all([createUser(), createUser()]);
    const picture = new Blob(["picture"], { type: "image/png" });
    expect((await owner.client.storage.from(bucket).upload(`${owner.id}/a.png`, picture)).error).toBeNull();
    for (const client of [stranger.client, visitorClient()])
      for (const folder of ["", owner.id])
        expect((await client.storage.from(bucket).list(folder)).data ?? []).toEqual([]);
  },
);
