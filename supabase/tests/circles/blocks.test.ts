/*
 * Checks what a block between two users stops, hides and leaves alone, using fresh users on the
 * local backend. Blocks are set and lifted through user-block-toggle, while most other actions run
 * as the user concerned, so the database's own rules decide. The helpers turn a refusal into a
 * rejected promise, which lets one assertion cover very different actions. Order matters
 * throughout: chats, meetings and comments are set up before the block, names are changed after
 * it, and lifting it must bring back normal behaviour.
 */
import { createHash, randomInt, randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { ring } from "../../../local-backend/testing/features/calls.ts";
import {
  addMessage,
  createDirectChat,
  createGroupChat,
  introduce,
} from "../../../local-backend/testing/features/chats.ts";
import { bindReferrer, setVipLevel } from "../../../local-backend/testing/features/circles.ts";
import { openLiveRoom } from "../../../local-backend/testing/features/live.ts";
import { createSeller } from "../../../local-backend/testing/features/mall.ts";
import { liveMeeting } from "../../../local-backend/testing/features/meetings.ts";
import { createUserWithQuon, sendQuon } from "../../../local-backend/testing/features/money.ts";
import { giveNumber } from "../../../local-backend/testing/features/numbers.ts";
import { createOrganization, passStrictKyc } from "../../../local-backend/testing/features/organizations.ts";
import { createPost } from "../../../local-backend/testing/features/posts.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { readRoomAccount } from "../../functions/_shared/catalogues/roomAccount.ts";

/**
 * Hands back the whole reply, refusals included, because the tests check both its status and its
 * body.
 */
const toggle = (user: TestUser, targetUserId: string, action: string) =>
  callFunction(user.client, "user-block-toggle", { targetUserId, action });

/**
 * The client reports a refused insert in its result; throwOnError turns that into a rejection,
 * which the tests for closed roads depend on. The same holds for the two helpers below.
 */
const write = ({ client, id }: TestUser, conversation_id: string, content = "Hi") =>
  client.from("chat_messages").insert({ conversation_id, sender_id: id, content }).throwOnError();

const comment = ({ client, id }: TestUser, post_id: string, content = "Hi") =>
  client.from("post_comments").insert({ post_id, user_id: id, content }).throwOnError();

const commentLive = ({ client, id }: TestUser, room_id: string, content = "Hi") =>
  client.from("live_comments").insert({ room_id, user_id: id, content }).throwOnError();

/**
 * A function's error arrives in the body, so it is thrown with its code as the message. A refused
 * join then looks like a refused insert to the caller.
 */
async function joinMeeting({ client }: TestUser, session_id: string) {
  const { body } = await callFunction(client, "activity-session-join", { session_id });
  if (body.error) throw new Error(body.error.code);
  return readRoomAccount(body.account);
}

test("a block closes every road from the blocked user, and only from them, until it is lifted", async () => {
  const [ann, ben, cy] = await Promise.all([createSeller(), createUserWithQuon(10), createUser()]);
  // Seven results are named; the last three entries are there for their effect. Ann's identity
  // check, Ben as her referrer and his level V are what let the road of authorizing a protégé
  // succeed once the block is lifted.
  const [chat, group, post, room, meeting, org, number] = await Promise.all([
    createDirectChat(ann, ben),
    createGroupChat(ben, [cy]),
    createPost(ann),
    openLiveRoom(ann),
    liveMeeting(ann),
    createOrganization(ben),
    giveNumber(ann),
    passStrictKyc(ann),
    bindReferrer(ann, ben),
    setVipLevel(ben, "v"),
  ]);
  const add = (to: string, user: TestUser) =>
    sql`select private.add_chat_member(${ben.id}, ${to}, ${user.id}, 9)`;
  // The smaller id goes into user_a_id, so the row has the same form whichever way the random ids
  // fall.
  const [one, other] = ann.id < ben.id ? [ann, ben] : [ben, ann];
  const friendship = { user_a_id: one.id, user_b_id: other.id, a_confirmed: true, b_confirmed: true };
  const { client } = ben;

  // Each road is a function, so building the table runs nothing. It is taken twice: while blocked
  // it must fail, and after the block is lifted it must succeed, which proves that the block and
  // not a faulty setup caused the refusal. A new road therefore needs a setup in which it can
  // really succeed.
  const roads: Record<string, () => PromiseLike<unknown>> = {
    message: () => write(ben, chat),
    "meeting invitation": () => addMessage(chat, ben, "Join", { content_type: "meeting_invitation" }),
    call: () => ring(ben, ann),
    transfer: () => sendQuon("direct", ben, ann, 1),
    "red packet": () => sendQuon("redpacket", ben, ann, 1),
    "new group": () => createGroupChat(ben, [cy, ann]),
    "adding to a group": () => add(group, ann),
    "making the chat a group": () => add(chat, cy),
    "friend request": () => client.from("friendships").insert(friendship).throwOnError(),
    comment: () => comment(ben, post),
    like: () => client.from("post_likes").insert({ post_id: post, user_id: ben.id }).throwOnError(),
    "live comment": () => commentLive(ben, room.id),
    tip: () => sql`select private.tip_live_room(${randomUUID()}, ${ben.id}, ${room.id}, 1)`,
    "joining a meeting": () => joinMeeting(ben, meeting.id),
    "following a shop": () =>
      client
        .from("mall_shop_followers")
        .insert({ follower_user_id: ben.id, shop_merchant_id: ann.shopId })
        .throwOnError(),
    order: () =>
      client
        .from("mall_orders")
        .insert({ buyer_user_id: ben.id, merchant_id: ann.shopId, total_quon: 10 })
        .throwOnError(),
    "offer for a number": () => sql`select private.request_number(${ben.id}, ${number}, 50, null, null)`,
    heir: () =>
      sql`select private.name_number_heir(${ben.id}, ${ben.zumiNumber}, ${ann.zumiNumber}, 'manual')`,
    "lending a number": () =>
      sql`select private.subgrant_number(${ben.id}, ${ben.zumiNumber}, ${ann.zumiNumber}, '{call}', 7)`,
    "authorizing a protégé": () =>
      client
        .rpc("authorize_pseudo_vip", {
          p_authorizer_user_id: ben.id,
          p_authorized_zumi_number: ann.zumiNumber,
          p_authorized_pseudo_level: "pseudo_cv",
          p_idempotency_key: "first",
        })
        .throwOnError(),
    "adding to an organisation": () =>
      sql`select private.add_org_member(${ben.id}, ${org}, ${ann.zumiNumber}, null, '{}')`,
    "handing an organisation over": () =>
      sql`select private.transfer_organization(${ben.id}, ${org}, ${ann.zumiNumber}, null, 'CONFIRM:Acme')`,
  };

  await toggle(ann, ben.id, "block");
  // Blocking someone who is already blocked succeeds and leaves the block in place.
  expect((await toggle(ann, ben.id, "block")).body.data).toEqual({ blocked: true });
  // Soft expectations let the loop go on after a failure, so one run names every road that is
  // still open. Each must fail with this very message; another error does not count.
  for (const [name, take] of Object.entries(roads)) {
    await expect.soft(take(), name).rejects.toMatchObject({ message: "blocked_by_recipient" });
  }
  // The block works in one direction: Ann can still write in the chat where Ben cannot. Ben's own
  // query shows him no trace of the block.
  await write(ann, chat);
  expect((await ben.client.from("user_blocks").select()).data).toEqual([]);

  expect((await toggle(ann, ben.id, "unblock")).body.data).toEqual({ blocked: false });
  // The roads run one at a time, in the order of the table, and any rejection fails the test.
  for (const take of Object.values(roads)) await take();
});

test("where the two meet at a third person's, only the blocker no longer hears the blocked user", async () => {
  const [ann, ben, cy] = await Promise.all([createUser(), createUser(), createUser()]);
  // The group, the post and the live room belong to Cy, so Ben may still write there. What changes
  // is what Ann is shown.
  const [group, post, room] = await Promise.all([
    createGroupChat(cy, [ann, ben]),
    createPost(cy),
    openLiveRoom(cy),
  ]);
  const say = (text: string) =>
    Promise.all([write(ben, group, text), comment(ben, post, text), commentLive(ben, room.id, text)]);
  // Gives one string per place, with the texts in order of creation and joined by commas. The chat
  // list has one row for the group, and its preview is renamed to content so that the same mapping
  // serves all four queries.
  async function heardBy({ client }: TestUser) {
    const places = await Promise.all([
      client.from("chat_messages").select("content").eq("conversation_id", group).order("created_at"),
      client.from("post_comments").select("content").eq("post_id", post).order("created_at"),
      client.from("live_comments_with_user").select("content").eq("room_id", room.id).order("created_at"),
      client.from("chat_list").select("content:last_message_preview").eq("id", group),
    ]);
    return places.map(({ data }) => data?.map(({ content }) => content).join());
  }

  await say("before");
  await toggle(ann, ben.id, "block");
  await say("since");

  // Ann keeps what Ben said before the block, and her preview of the group stays at the last
  // message she may read. Cy reads both texts, but a preview holds just the latest, hence "since"
  // alone.
  expect(await heardBy(ann)).toEqual(["before", "before", "before", "before"]);
  expect(await heardBy(cy)).toEqual(["before,since", "before,since", "before,since", "since"]);
});

test("a blocked user starts no chat and joins no circle, and nobody blocks themselves or someone they have not met", async () => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  // The two have not met yet, so the block is refused; the same call goes through once they are
  // introduced.
  expect((await toggle(ann, ben.id, "block")).status).toBe(404);
  await introduce(ann, ben);
  await toggle(ann, ben.id, "block");
  await expect(createDirectChat(ben, ann)).rejects.toThrow("blocked_by_recipient");
  // Binding the referrer itself raises no error, but Ben must not turn up among Ann's circle
  // members.
  await bindReferrer(ben, ann);
  expect((await ann.client.from("circle_members").select()).data).toEqual([]);
  // In capitals the id is a different string but the same UUID, so this catches a check for
  // blocking oneself that merely compares text.
  expect((await toggle(ann, ann.id.toUpperCase(), "block")).status).toBe(400);
  // An id that belongs to nobody gets the same 404 as a person not met, so the answer does not
  // reveal which ids exist.
  expect((await toggle(ann, randomUUID(), "block")).status).toBe(404);
});

test("a blocked person goes on seeing the name and picture of that day, no number, and finds nobody", async () => {
  const [ann, ben] = await Promise.all([createUser({ displayName: "Ann of old" }), createUser()]);
  const [chat, group] = await Promise.all([
    createDirectChat(ann, ben),
    createGroupChat(ben, [ann]),
    bindReferrer(ann, ben),
  ]);
  // The upper bound of randomInt is exclusive, so this adds exactly eight digits.
  const phone = `+4477${randomInt(1e7, 1e8)}`;
  await sql`select private.record_verified_phone(${ann.id}, ${phone})`;
  const [post, room, past] = await Promise.all([
    createPost(ann),
    openLiveRoom(await createUser()),
    liveMeeting(ann, { title: "Ann of old" }),
  ]);
  // Ben has to join while he still can: after the block he could no longer enter a meeting of
  // Ann's. Ending it then makes it a past meeting that he took part in.
  await joinMeeting(ben, past.id);
  await sql`update act_sessions set status = 'ended' where id = ${past.id}`;
  await toggle(ann, ben.id, "block");
  const renamed = `New ${randomUUID()}`;
  const number = `211${randomInt(1e7, 1e8)}`;
  // The new name, picture and number are set after the block, so any of them reaching Ben means
  // that a place reads Ann's current profile instead of what was kept on the day of the block.
  await sql`update user_profiles set display_name = ${renamed}, avatar_url = '/new.png' where user_id = ${ann.id}`;
  await sql`update users set zumi_number = ${number} where user_id = ${ann.id}`;

  const { client } = ben;
  // A third person hosts this meeting, so both may enter it. Ben is inside first, and the account
  // Ann receives on joining must carry her old name.
  const meeting = await liveMeeting(await createUser());
  await joinMeeting(ben, meeting.id);
  await client.from("live_room_viewers").upsert({ room_id: room.id, viewer_id: ben.id }).throwOnError();
  await commentLive(ann, room.id);
  const call = (name: string, body: object) => callFunction(client, name, body).then((reply) => reply.body);
  const seen: Record<string, unknown> = {
    "members of the chat": await call("chat-member-profiles", { conversation_id: chat }),
    "members of a group": await call("chat-member-profiles", { conversation_id: group }),
    "by id": await client.rpc("people_by_id", { p_user_ids: [ann.id] }),
    "list of chats": await client.from("chat_list").select().eq("id", chat),
    contacts: await client.from("my_contacts").select(),
    invitees: await client.from("direct_chat_contacts").select(),
    "circle member": await client.from("circle_members").select(),
    "news of a live comment": await client.from("live_comments").select().eq("room_id", room.id),
    "past meeting": await client.rpc("activity_session", { p_id: past.id }),
    "link to a past meeting": await visitorClient().rpc("activity_session_for_guest", { p_id: past.id }),
    "others in a meeting": await joinMeeting(ann, meeting.id),
    "author of a post": await client.from("posts").select("display_name, avatar_url").eq("id", post),
  };
  // The pattern covers the new name, the new picture and both of Ann's numbers, the one she was
  // created with as well as the later one. The doubled backslash makes the dot literal.
  const hidden = new RegExp(`${renamed}|new\\.png|${number}|${ann.zumiNumber}`);
  for (const [place, shown] of Object.entries(seen)) {
    // Both checks are needed: the first fails if a place shows nothing of Ann, the second if it
    // shows too much.
    expect.soft(JSON.stringify(shown), place).toContain("Ann of old");
    expect.soft(JSON.stringify(shown), place).not.toMatch(hidden);
  }

  // The row itself is closed to Ben, although activity_session still shows him the past meeting.
  expect((await client.from("act_sessions").select().eq("id", past.id)).data).toEqual([]);
  // Search finds nothing even by the old name, which Ben still sees elsewhere.
  for (const q of [renamed, number, phone, "Ann of old"]) {
    expect.soft((await call("search-users", { q })).data.users, q).toEqual([]);
  }
  expect(await call("find-person", { zumi_number: number })).toEqual({ person: null });
  // The plus sign is cut off before hashing, so +447712345678 is hashed as 447712345678.
  const hashes = [createHash("sha256").update(phone.slice(1)).digest("hex")];
  expect(await call("match-contacts", { hashes })).toEqual({ matches: [] });

  // Lifting the block shows the current name and number at once, with no further change to the
  // profile.
  await toggle(ann, ben.id, "unblock");
  expect(await client.rpc("people_by_id", { p_user_ids: [ann.id] })).toMatchObject({
    data: [{ display_name: renamed, zumi_number: number }],
  });
});

test("whoever is blocked no longer speaks to the blocker by a new name or picture, until the block is lifted", async () => {
  const [ann, ben, cy] = await Promise.all([
    createUser(),
    createUser({ displayName: "Ben of old" }),
    createUser(),
  ]);
  const [chat, group, post] = await Promise.all([
    createDirectChat(ann, ben),
    createGroupChat(cy, [ann, ben]),
    createPost(cy),
  ]);
  // The comment is older than both the block and the new name, so its author line shows whether a
  // name is kept or looked up when read.
  await comment(ben, post);
  await toggle(ann, ben.id, "block");
  const rename = (name: string) =>
    sql`update user_profiles set display_name = ${name}, avatar_url = '/threat.png' where user_id = ${ben.id}`;
  await rename("I will find you");

  const readBy = ({ client }: TestUser) =>
    Promise.all([
      client.from("chat_list").select("peer_name, peer_avatar_url").eq("id", chat),
      client.rpc("chat_people", { p_conversation_id: group }),
      client.from("post_comments").select("display_name, avatar_url").eq("post_id", post),
      client.rpc("people_by_id", { p_user_ids: [ben.id] }),
    ]);
  // Ann must see the old name in each of the four places. Cy, who blocked nobody, gets the new
  // one.
  for (const { data } of await readBy(ann)) {
    expect.soft(JSON.stringify(data)).toContain("Ben of old");
    expect.soft(JSON.stringify(data)).not.toMatch(/find you|threat/);
  }
  expect(JSON.stringify(await readBy(cy))).toContain("I will find you");

  // Ben blocking Ann in return must not replace the old name she sees with his present one.
  await toggle(ben, ann.id, "block");
  expect(JSON.stringify(await readBy(ann))).not.toMatch(/find you|threat/);
  // Ben's block goes first and Ann's second; the new name reaches her once neither is left.
  await toggle(ben, ann.id, "unblock");
  await toggle(ann, ben.id, "unblock");
  expect(JSON.stringify(await readBy(ann))).toContain("I will find you");
});
