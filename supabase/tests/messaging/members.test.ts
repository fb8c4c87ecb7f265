import { randomInt, randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { serviceClient, sql } from "../../../local-backend/testing/backend.ts";
import {
  createDirectChat,
  createGroupChat,
  createMyAIChat,
  introduce,
} from "../../../local-backend/testing/features/chats.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

async function fourUsers() {
  const users = await Promise.all([createUser(), createUser(), createUser(), createUser()]);
  await introduce(...users);
  return users;
}

const startChat = (user: TestUser, otherUserId: string) =>
  callFunction(user.client, "find-or-create-direct-conversation", { otherUserId });

const add = (adder: TestUser, conversation_id: string, user_id: string, idempotency_key?: string) =>
  callFunction(adder.client, "chat-member-add", { conversation_id, user_id, idempotency_key });

async function remove(remover: TestUser, chatId: string, member: TestUser) {
  const { data } = await remover.client
    .from("chat_members")
    .delete()
    .match({ conversation_id: chatId, user_id: member.id })
    .select("id")
    .throwOnError();
  return data.length === 1;
}

/** Each member's role by user id, having checked the count and the read marks. */
async function rolesIn(chatId: string) {
  const members = await sql`select * from chat_members where conversation_id = ${chatId}`;
  const [chat] = await sql`select member_count from chat_conversations where id = ${chatId}`;
  expect(chat?.member_count).toBe(members.length);
  expect(members.filter((member) => !member.last_read_at)).toEqual([]);
  return Object.fromEntries(members.map((member) => [member.user_id, member.role]));
}

test("two users get one direct chat, however they race, and get it back after deleting it", async () => {
  const [ann, ben] = await fourUsers();
  async function race() {
    const replies = await Promise.all(
      [1, 2, 3].flatMap(() => [startChat(ann, ben.id), startChat(ben, ann.id)]),
    );
    return [...new Set(replies.map(({ body }) => body.data.conversationId))];
  }
  const [chat, ...others] = await race();
  expect(others).toEqual([]);

  expect(await remove(ann, chat, ben)).toBe(false);
  expect(await remove(ben, chat, ben)).toBe(true);
  expect(await race()).toEqual([chat]);
  expect(await rolesIn(chat)).toEqual({ [ann.id]: "member", [ben.id]: "member" });

  expect((await startChat(ann, ann.id.toUpperCase())).status).toBe(400);
  expect((await startChat(ann, randomUUID())).status).toBe(404);
  const stranger = await createUser();
  const refused = [await startChat(stranger, ann.id), await add(ann, chat, stranger.id)];
  expect(refused.map(({ status }) => status)).toEqual([404, 404]);
});

test("a group is made whole or not at all", async () => {
  const [ann, ben, cat] = await fourUsers();
  const create = (group: object) =>
    callFunction(ann.client, "create-group-conversation", {
      title: "Trip",
      memberUserIds: [ben.id],
      ...group,
    });

  for (const [group, code] of [
    [{ title: "x".repeat(31) }, "VALIDATION_ERROR"],
    [{ title: "Zumi Official Support" }, "reserved_name"],
    [{ description: "x".repeat(201) }, "VALIDATION_ERROR"],
    [{ memberUserIds: [ann.id] }, "VALIDATION_ERROR"],
    [{ memberUserIds: [ben.id, randomUUID()] }, "NOT_FOUND"],
    [{ memberUserIds: Array.from({ length: 500 }, () => randomUUID()) }, "group_full"],
  ] as const) {
    expect((await create(group)).body.error.code).toBe(code);
  }
  await sql`update auth.users set banned_until = now() + interval '1 day' where id = ${cat.id}`;
  const { error } = (await create({ memberUserIds: [ben.id, cat.id] })).body;
  expect(error, "whom to leave out").toMatchObject({ code: "recipient_closed", details: cat.displayName });
  expect((await ann.client.from("chat_list").select()).data).toEqual([]);

  const { body } = await create({ memberUserIds: [ben.id, ann.id, ben.id] });
  expect(await rolesIn(body.data.conversationId)).toEqual({ [ann.id]: "owner", [ben.id]: "member" });
});

test("only the owner removes others, and the longest-standing member inherits the group", async () => {
  const [ann, ben, cat, dan] = await fourUsers();
  const chat = await createGroupChat(ann, [ben, cat, dan]);

  expect(await remove(ben, chat, cat)).toBe(false);
  const promoted = await ben.client.from("chat_members").update({ role: "owner" }).eq("user_id", ben.id);
  expect(promoted.error?.code).toBe("42501");

  expect(await remove(ann, chat, dan)).toBe(true);
  expect((await dan.client.from("chat_conversations").select()).data).toEqual([]);
  expect((await callFunction(dan.client, "chat-member-profiles", { conversation_id: chat })).status).toBe(
    403,
  );
  expect((await add(dan, chat, dan.id)).status).toBe(403);

  const key = randomUUID();
  for (const _ of ["added", "repeated"]) expect((await add(cat, chat, dan.id, key)).status).toBe(200);
  await remove(ann, chat, dan);
  // Else a repeat would pass for having added them again.
  expect((await add(cat, chat, dan.id, key)).body.error.code).toBe("deed_given_up");

  await add(cat, chat, dan.id);
  await Promise.all([remove(ann, chat, ann), remove(ben, chat, ben)]);
  expect(await rolesIn(chat)).toEqual({ [cat.id]: "owner", [dan.id]: "member" });
});

test("whoever leaves a group keeps the name of that day, for those who were there with them", async () => {
  const [ann, ben, cat, dan] = await fourUsers();
  const chat = await createGroupChat(ann, [ben, cat]);
  const namesFor = async ({ client }: TestUser) => {
    const ids = { p_conversation_id: chat, p_user_ids: [ben.id, cat.id] };
    const { data } = await client.rpc("group_leavers", ids).order("user_id").throwOnError();
    return data.map(({ display_name }) => display_name).sort();
  };

  // A blocked member went on seeing the name of the day of the block, and gets no later one now.
  await callFunction(cat.client, "user-block-toggle", { targetUserId: ann.id, action: "block" });
  await sql`update user_profiles set display_name = 'Catherine' where user_id = ${cat.id}`;
  await remove(ben, chat, ben);
  await remove(ann, chat, cat);
  await add(ann, chat, dan.id);
  await sql`update user_profiles set display_name = 'Somebody else' where user_id in (${ben.id}, ${cat.id})`;

  expect(await namesFor(ann)).toEqual([ben.displayName, cat.displayName].sort());
  expect(await namesFor(dan), "who came later").toEqual([]);
  expect(await namesFor(ben), "who has left").toEqual([]);
  await serviceClient.auth.admin.deleteUser(ben.id);
  expect(await namesFor(ann), "whose account is gone").toEqual([cat.displayName]);
});

test("adding to a direct chat brings back its other person, or founds a group of all three", async () => {
  const [ann, ben, cat] = await fourUsers();
  const chat = await createDirectChat(ann, ben);
  await remove(ann, chat, ann);
  expect((await add(ben, chat, ann.id)).body.data.conversation).toMatchObject({ id: chat, member_count: 2 });

  const { conversation: group } = (await add(ben, chat, cat.id)).body.data;
  expect(await rolesIn(group.id)).toEqual({ [ann.id]: "member", [ben.id]: "owner", [cat.id]: "member" });
  expect(await rolesIn(chat)).toEqual({ [ann.id]: "member", [ben.id]: "member" });
  const named = await ann.client.from("chat_list").select("title").eq("id", group.id).single();
  expect(named.data?.title).toBe(`${ben.displayName}, ${cat.displayName}`);

  expect((await add(ann, await createMyAIChat(ann), ben.id)).status).toBe(400);
});

test("of two who are added at once, only one gets a group's last place", async () => {
  const [ann, ben, cat, dan] = await fourUsers();
  const chat = await createGroupChat(ann, [ben]);
  await sql`update chat_conversations set member_count = 499 where id = ${chat}`;

  const replies = await Promise.all([add(ann, chat, cat.id), add(ben, chat, dan.id)]);
  expect(replies.map(({ body }) => body.error?.code).sort()).toEqual(["group_full", undefined]);
});

test("search takes its text literally, needs a whole number and leaves out the caller", async () => {
  const tag = randomUUID().slice(0, 8);
  const phone = `4477${randomInt(1e7, 1e8)}`;
  const [ann, ben] = await Promise.all([
    createUser({ displayName: `Ann ${tag}` }),
    createUser({ displayName: `أحمد Łu Bén ${tag} 陳怡君 O’Hara` }),
  ]);
  await sql`
    select private.record_verified_phone(${ben.id}, ${`+${phone}`}),
      private.record_verified_phone(${ann.id}, ${`+4478${randomInt(1e7, 1e8)}`})`;
  const search = async (q: string) => (await callFunction(ann.client, "search-users", { q })).body.data.users;

  for (const q of [
    ` ${tag.toUpperCase()} `,
    `ben ${tag}`,
    `BÉN ${tag}`,
    `احمد lu ben ${tag}`,
    `${tag} 陈怡君 o'hara`,
    `${tag} 陳怡君 O’Hara`,
    `Zumi:${ben.zumiNumber}`,
    // As a Chinese keyboard writes it, between an app's invisible signs.
    `\u202aZumi：${ben.zumiNumber}\u202c`,
    `+44 ${phone.slice(2)}`,
    phone,
    `0${phone.slice(2, 5)} ${phone.slice(5)}`,
    `\u202a+44\u00a0${phone.slice(2)}\u202c`,
  ]) {
    expect(await search(q), q).toEqual([
      { user_id: ben.id, display_name: ben.displayName, avatar_url: null, zumi_number: ben.zumiNumber },
    ]);
  }
  for (const q of [
    "%%",
    `B_n ${tag}`,
    "zumi:",
    phone.slice(0, -1),
    ben.zumiNumber.slice(1),
    ann.zumiNumber,
  ]) {
    expect(await search(q), q).toEqual([]);
  }
});

test("a search shows the caller's friends before the many strangers of the same name", async () => {
  const displayName = `Anna ${randomUUID().slice(0, 8)}`;
  const me = await createUser();
  await sql`
    insert into auth.users (email, raw_user_meta_data)
    select gen_random_uuid() || '@example.com', ${sql.json({ display_name: displayName })}
    from generate_series(1, 20)`;
  const [friend, peer] = [await createUser({ displayName }), await createUser({ displayName })];
  await createDirectChat(me, peer);
  const [user_a_id, user_b_id] = [me.id, friend.id].sort();
  await sql`
    insert into friendships ${sql({ user_a_id, user_b_id, a_confirmed: true, b_confirmed: true })}`;

  const { body } = await callFunction(me.client, "search-users", { q: displayName });
  const found = body.data.users.map(({ user_id }: { user_id: string }) => user_id);
  expect([found.length, ...found.slice(0, 2)]).toEqual([20, friend.id, peer.id]);
});

test("the platform's own accounts are not found, written to or added", async () => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const [pool] = await sql<
    [{ user_id: string; name: string }]
  >`select user_id, name from treasury_pools limit 1`;
  expect((await callFunction(ann.client, "search-users", { q: pool.name })).body.data.users).toEqual([]);
  expect((await startChat(ann, pool.user_id)).status).toBe(404);
  expect((await add(ann, await createGroupChat(ann, [ben]), pool.user_id)).status).toBe(404);
});
