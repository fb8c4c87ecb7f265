/*
 * Checks when the database accepts a money card, which is a message made of a kind's marker
 * followed by the id that `sendQuon` returned. The first test tries cards that break one condition
 * each, then races valid ones, and the second covers a deleted chat and a repeated insert.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { createDirectChat, createGroupChat } from "../../../local-backend/testing/features/chats.ts";
import { createUserWithQuon, sendQuon } from "../../../local-backend/testing/features/money.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * Returns the whole error, or null on success. The caller may fix `id` to send the very same row
 * twice.
 */
async function post(user: TestUser, conversation_id: string, content: string, id = randomUUID()) {
  const row = { id, conversation_id, sender_id: user.id, content };
  return (await user.client.from("chat_messages").insert(row)).error;
}

test.each([
  ["transfer", "💸XF::", "🧧RP::", "💸 Transfer"],
  ["redpacket", "🧧RP::", "💸XF::", "🧧 Red packet"],
] as const)(
  "a %s has one card: its sender's, in a chat with its recipient",
  async (kind, marker, other, preview) => {
    const [ann, ben, cat] = await Promise.all([createUserWithQuon(100), createUser(), createUser()]);
    const [chat, withoutBen] = await Promise.all([
      createGroupChat(ann, [ben, cat]),
      createDirectChat(ann, cat),
    ]);
    const id = await sendQuon(kind, ann, ben, 5);
    const card = marker + id;

    // The cases are a wrong author, a chat without Ben, the other kind's marker, an unknown id,
    // the id of a `direct` send, and text that isn't exactly marker plus id. The upper-case id
    // names the same UUID, so the match is on the text.
    for (const [user, where, text] of [
      [cat, chat, card],
      [ben, chat, card],
      [ann, withoutBen, card],
      [ann, chat, other + id],
      [ann, chat, marker + randomUUID()],
      [ann, chat, marker + (await sendQuon("direct", ann, ben, 5))],
      [ann, chat, `${marker}hello`],
      [ann, chat, `${card} `],
      [ann, chat, marker + id.toUpperCase()],
      [ann, chat, `🔥\u00a0🔥${card}`],
    ] as const) {
      expect((await post(user, where, text))?.message, text).toBe("false_money_card");
    }

    const direct = await createDirectChat(ann, ben);
    // Three valid forms race across two chats, and exactly one may win. The refusals above must
    // not have used the card up.
    const errors = await Promise.all([
      post(ann, chat, card),
      post(ann, direct, card),
      post(ann, chat, `🔥${card}`),
    ]);
    expect(errors.filter((error) => !error)).toHaveLength(1);
    const { data: list } = await ben.client.from("chat_list").select("last_message_preview");
    // Ben is in both chats and either may hold the card, so the whole list is searched.
    expect(list).toContainEqual({ last_message_preview: preview });
    expect((await post(ann, chat, card))?.message).toBe("false_money_card");
  },
);

test("a card reaches a recipient who deleted the chat, and a resend is told from a replay", async () => {
  const [ann, ben] = await Promise.all([createUserWithQuon(100), createUser()]);
  const chat = await createDirectChat(ann, ben);
  // Ben no longer has a member row when the card is posted, and it must still be accepted.
  await ben.client.from("chat_members").delete().eq("user_id", ben.id).throwOnError();
  const [card, messageId] = [`💸XF::${await sendQuon("transfer", ann, ben, 5)}`, randomUUID()];

  expect(await post(ann, chat, card, messageId)).toBeNull();
  // 23505 is PostgreSQL's unique violation. The repeated row id is reported before the used card,
  // so a sender can tell that the first attempt was stored.
  expect((await post(ann, chat, card, messageId))?.code).toBe("23505");
});
