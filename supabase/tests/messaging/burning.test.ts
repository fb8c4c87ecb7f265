/*
 * Checks how a burn message disappears: for one reader at a time as each opens it, and for good
 * once every recipient has, or when a job finds it too old. Opening goes through a database call
 * made as the user, whose answer says whether the message may be shown. The tests then compare
 * what each person can still read with what is stored.
 */
import { expect, test } from "vitest";
import { runJob, sql } from "../../../local-backend/testing/backend.ts";
import {
  addMessage,
  createDirectChat,
  createGroupChat,
  storedMessages,
} from "../../../local-backend/testing/features/chats.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * The opening id names one look. Without one given, each call counts as a new look, as from
 * another device.
 */
const open = async ({ client }: TestUser, id: string, opening: string = crypto.randomUUID()) =>
  (await client.rpc("open_burn_message", { p_id: id, p_opening: opening }).throwOnError()).data;

const readBy = async ({ client }: TestUser, chat: string) =>
  (await client.from("chat_messages").select("content").eq("conversation_id", chat).throwOnError()).data
    .length;

/**
 * True for a chat without messages too, so add one first.
 */
const isBurned = async (chat: string) => (await storedMessages(chat)).every(({ deleted_at }) => deleted_at);

test("a burn message outlasts its sender's look, and each person reads it once, on one device", async () => {
  const [ann, ben, cat, eve] = await Promise.all([createUser(), createUser(), createUser(), createUser()]);
  const [direct, group] = [await createDirectChat(ann, ben), await createGroupChat(ann, [ben, cat])];
  // One burns by its flag, the other by the flame before its text.
  const [toBen, toBoth] = [
    await addMessage(direct, ann, "4711", { burn: true }),
    await addMessage(group, ann, "🔥4711"),
  ];
  for (const id of [toBen, toBoth]) {
    // The sender may look, but it does not count as a recipient's reading. Eve is in neither chat.
    expect(await open(ann, id)).toBe(true);
    expect(await open(eve, id)).toBe(false);
  }
  expect([await readBy(ann, direct), await readBy(ben, direct)]).toEqual([0, 1]);

  const opening = crypto.randomUUID();
  // The second time stands for a lost reply.
  for (const _ of [1, 2]) expect(await open(ben, toBen, opening)).toBe(true);
  // A new opening id is refused. Ben was the sole recipient, so his look burned the message.
  expect([await open(ben, toBen), await readBy(ben, direct), await isBurned(direct)]).toEqual([
    false,
    0,
    true,
  ]);

  expect([await open(ben, toBoth), await open(ben, toBoth)]).toEqual([true, false]);
  // In the group it is gone for Ben but waits for Cat, whose look then burns it.
  expect([await readBy(ben, group), await readBy(cat, group), await isBurned(group)]).toEqual([0, 1, false]);
  expect([await open(cat, toBoth), await isBurned(group)]).toEqual([true, true]);
});

test("only a burn message burns, and one that nobody opens within a week", async () => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const chat = await createDirectChat(ann, ben);
  // None of these burns despite the flame: the first has nothing but flames, the others are of
  // another content type.
  const lasting = [
    await addMessage(chat, ann, "🔥🔥"),
    await addMessage(chat, ann, "🔥 New in our shop", { content_type: "ai" }),
    // A clip that My AI has made, under its title.
    await addMessage(chat, ann, "🔥 Summer sale", { content_type: "video" }),
  ];
  for (const id of lasting) expect(await open(ben, id)).toBe(false);
  await addMessage(chat, ann, "secret", { burn: true });
  // Ages all four messages alike, so the job has to pick by kind and not by age alone.
  await sql`update chat_messages set created_at = created_at - interval '8 days' where conversation_id = ${chat}`;
  await runJob("end-burn-messages");
  expect((await storedMessages(chat)).map(({ deleted_at }) => deleted_at !== null)).toEqual([
    false,
    false,
    false,
    true,
  ]);
});
