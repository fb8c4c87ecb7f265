import { randomUUID } from "node:crypto";
import { afterAll, expect, test } from "vitest";
import { socialPosts } from "../../../local-backend/stand-ins/socialPosting.ts";
import { runJob, sql } from "../../../local-backend/testing/backend.ts";
import { createOperator } from "../../../local-backend/testing/features/admins.ts";
import { introduce } from "../../../local-backend/testing/features/chats.ts";
import { openLiveRoom } from "../../../local-backend/testing/features/live.ts";
import { createSeller } from "../../../local-backend/testing/features/mall.ts";
import { scheduleMeeting } from "../../../local-backend/testing/features/meetings.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
  sendQuon,
  signContract,
} from "../../../local-backend/testing/features/money.ts";
import {
  createAuction,
  createListing,
  createTrader,
  giveNumber,
  marketRow,
} from "../../../local-backend/testing/features/numbers.ts";
import { createOrganization } from "../../../local-backend/testing/features/organizations.ts";
import {
  castRow,
  createEvent,
  createQualifiedUser,
  enterContestant,
} from "../../../local-backend/testing/features/pageants.ts";
import { storePicture } from "../../../local-backend/testing/features/publishing.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { onceOutside } from "../../functions/_shared/onceOutside.ts";

/** Sends the deed under the key, as often as asked, and gives the refusal's code or null. */
type Send = (key: string) => Promise<string | null>;
type Prepared = { user: TestUser; send: Send; timesDone: () => Promise<number> };

afterAll(assertBooksBalance);

async function refusalOf(call: PromiseLike<{ error: { message: string } | null }>) {
  return (await call).error?.message ?? null;
}

const byFunction =
  ({ client }: TestUser, name: string, body: object): Send =>
  async (idempotency_key) => {
    const reply = await callFunction(client, name, { ...body, idempotency_key });
    const { error } = reply.body;
    return error?.code ?? error ?? null;
  };

async function rowsOf(table: string, column: string, user: { id: string }) {
  const [{ count }] = await sql<[{ count: number }]>`
    select count(*)::int from ${sql(table)} where ${sql(column)} = ${user.id}`;
  return count;
}

const payer = async () => {
  const user = await createUserWithQuon(100);
  return { user, spent: async () => 100 - (await balanceOf(user)) };
};

const DEEDS: Record<string, () => Promise<Prepared>> = {
  async transfer() {
    const [{ user, spent }, friend] = await Promise.all([payer(), createUser()]);
    await introduce(user, friend);
    const order = { p_from_user_id: user.id, p_to_user_id: friend.id, p_amount: 1 };
    const send: Send = (key) =>
      refusalOf(user.client.rpc("transfer_quon_atomic", { ...order, p_idempotency_key: key }));
    return { user, send, timesDone: spent };
  },
  async "AI wallet top-up"() {
    const { user, spent } = await payer();
    await signContract(user);
    return { user, send: byFunction(user, "myai-transfer-to-ai", { amount: 1 }), timesDone: spent };
  },
  async tip() {
    const [{ user, spent }, host] = await Promise.all([payer(), createUser()]);
    const room = await openLiveRoom(host);
    const send = byFunction(user, "livestream-tip", { room_id: room.id, amount_quon: 1 });
    return { user, send, timesDone: spent };
  },
  async purchase() {
    const [{ user, spent }, seller] = await Promise.all([payer(), createSeller()]);
    async function send(id: string) {
      const order = { id, buyer_user_id: user.id, merchant_id: seller.shopId, total_quon: 10 };
      const item = { order_id: id, product_id: seller.productId, unit_price_quon: 10, subtotal_quon: 10 };
      const repeatable = { ignoreDuplicates: true };
      await user.client.from("mall_orders").upsert(order, repeatable).throwOnError();
      await user.client.from("mall_order_items").upsert(item, repeatable).throwOnError();
      return refusalOf(
        user.client.rpc("distribute_revenue_atomic", {
          p_user_id: user.id,
          p_business_key: "mall_digital",
          p_gross_amount: 10,
          p_country_code: "CN",
          p_idempotency_key: `mall-${id}`,
          p_metadata: { order_id: id, title: seller.productTitle, description: null },
        }),
      );
    }
    return { user, send, timesDone: async () => (await spent()) / 10 };
  },
  async vote() {
    const [user, event] = await Promise.all([createUser(), createEvent()]);
    const star = await enterContestant(event, 1);
    const send: Send = (id) => refusalOf(user.client.from("votes").insert({ ...castRow(user, star), id }));
    return { user, send, timesDone: () => rowsOf("votes", "voter_id", user) };
  },
  async bid() {
    const [user, auction] = await Promise.all([createTrader({ usd: 100 }), createAuction()]);
    const send = byFunction(user, "auction-bid", { auction_id: auction.id, bid_amount_usd: 105 });
    return { user, send, timesDone: () => rowsOf("number_auction_bids", "bidder_id", user) };
  },
  async loan() {
    const user = await createTrader();
    const order = { action: "apply", zumi_number: await giveNumber(user), loan_amount_usd: 1 };
    const send = byFunction(user, "loan-manage", order);
    return { user, send, timesDone: () => rowsOf("number_loans", "borrower_id", user) };
  },
  async "red packet's opening"() {
    const [friend, user] = await Promise.all([createUserWithQuon(1), createUser()]);
    const transfer_id = await sendQuon("redpacket", friend, user, 1);
    const send = byFunction(user, "wallet-claim-redpacket", { transfer_id });
    return { user, send, timesDone: () => balanceOf(user) };
  },
  async "spin of the wheel"() {
    const user = await createUser();
    const send: Send = (key) => refusalOf(user.client.rpc("spin_wheel", { p_key: key }));
    return { user, send, timesDone: () => rowsOf("spin_results", "user_id", user) };
  },
  async "request for a number"() {
    const [user, holder] = await Promise.all([createTrader(), createTrader()]);
    const order = { action: "create", zumi_number: await giveNumber(holder), proposed_price_usd: 9 };
    const send = byFunction(user, "number-purchase-request", order);
    return { user, send, timesDone: () => rowsOf("number_purchase_requests", "requester_id", user) };
  },
  async "number's unlisting"() {
    const user = await createTrader();
    const { number, listingId } = await createListing(user, 20);
    const send = byFunction(user, "rodeve-unlist", { listing_id: listingId });
    return { user, send, timesDone: async () => Number((await marketRow(number)).status === "OWNED") };
  },
  async "organisation's member"() {
    const [user, member] = await Promise.all([createUser(), createUser()]);
    const order = {
      org_id: await createOrganization(user),
      target_zumi_number: member.zumiNumber,
      permissions: {},
    };
    const send = byFunction(user, "org-member-add", order);
    return { user, send, timesDone: () => rowsOf("organization_members", "user_id", member) };
  },
  async "registration for a pageant"() {
    const [user, event] = await Promise.all([createQualifiedUser(), createEvent({ status: "registration" })]);
    const [{ id }] = await sql<[{ id: string }]>`
      insert into act_knowledge_bases (owner_id) values (${user.id}) returning id`;
    const entry = { display_name: "Mia", country_code: "TH", contestant_number: 7 };
    const order = { ...entry, event_slug: event.slug, knowledge_base_id: id };
    const send = byFunction(user, "pageant-contestant-register", order);
    return { user, send, timesDone: () => rowsOf("pageant_contestants", "user_id", user) };
  },
  async "invitation to a meeting"() {
    const [user, friend] = await Promise.all([createUser(), createUser()]);
    const { id: session_id } = await scheduleMeeting(user);
    const order = { session_id, invitee_zumi_numbers: [friend.zumiNumber] };
    const send = byFunction(user, "send-meeting-invitation", order);
    return { user, send, timesDone: () => rowsOf("chat_messages", "sender_id", user) };
  },
  async "feedback report"() {
    const user = await createUser();
    const [centre] = await sql<
      [{ user_id: string }]
    >`select user_id from users where zumi_number = '21150002001'`;
    const report = {
      p_sender_id: user.id,
      p_recipient_id: centre.user_id,
      p_ticket_id: "BUG#1",
      p_content: "Report",
      p_metadata: { severity: "P3", type: "bug" },
    };
    const send: Send = (key) =>
      refusalOf(user.client.rpc("send_feedback_message", { ...report, p_idempotency_key: key }));
    return { user, send, timesDone: () => rowsOf("chat_messages", "sender_id", user) };
  },
  async creation() {
    const user = await createUser();
    const send: Send = (id) =>
      refusalOf(user.client.from("creator_images").insert({ id, creator_id: user.id, title: "Dawn" }));
    return { user, send, timesDone: () => rowsOf("creator_images", "creator_id", user) };
  },
  async "picture outside"() {
    const user = await createUser();
    const picture = { videoUrl: await storePicture(user), caption: user.id, platforms: ["twitter"] };
    const send = byFunction(user, "ayrshare-publish", picture);
    return { user, send, timesDone: async () => (await socialPosts(sql, user.id)).length };
  },
  async group() {
    const [user, friend] = await Promise.all([createUser(), createUser()]);
    await introduce(user, friend);
    const send = byFunction(user, "create-group-conversation", { title: "Us", memberUserIds: [friend.id] });
    return { user, send, timesDone: () => rowsOf("chat_conversations", "created_by", user) };
  },
  async meeting() {
    const user = await createUser();
    const plan = { title: "Plans", scheduled_at: new Date(Date.now() + 60_000) };
    const send = byFunction(user, "create-activity-session", plan);
    return { user, send, timesDone: () => rowsOf("act_sessions", "host_id", user) };
  },
  async announcement() {
    const user = await createOperator();
    const create = { title: user.id, body: "News", target_filter: { all: true } };
    const send = byFunction(user, "announcement-publish", { create, publish: false });
    const timesDone = async () =>
      (await sql`select from platform_announcements where title = ${user.id}`).length;
    return { user, send, timesDone };
  },
  async post() {
    const user = await createUser();
    const send: Send = (id) =>
      refusalOf(user.client.from("posts").insert({ id, user_id: user.id, type: "moment" }));
    return { user, send, timesDone: () => rowsOf("posts", "user_id", user) };
  },
};

test.each(Object.keys(DEEDS))(
  "a %s is done once for its key, and never after it was given up",
  async (name) => {
    const prepared = await DEEDS[name]?.();
    if (!prepared) throw new Error(`There is no ${name}.`);
    const { user, send, timesDone } = prepared;
    const settle = async (key: string) => (await user.client.rpc("settle_deed", { p_key: key })).data;

    const lost = randomUUID();
    expect(await settle(lost)).toBe("given_up");
    expect(await send(lost)).toBe("deed_given_up");
    expect(await timesDone()).toBe(0);

    const key = randomUUID();
    const together = await Promise.all([send(key), send(key)]);
    // An outside service is at it for a while, and the second call does not wait.
    expect(together.filter((code) => code !== "deed_under_way")).toContain(null);
    expect(await send(key)).toBeNull();
    expect(await timesDone()).toBe(1);
    expect(await settle(key)).toBe("done");
  },
);

test("a key is forgotten after a month, and no sooner when an outside service failed", async () => {
  const user = await createUser();
  const outside = (key: string, act: () => Promise<object>) =>
    onceOutside({ sql, user }, { key, terms: "post", act });
  await outside("old", async () => ({ ok: true }));
  await sql`update private.deeds set started_at = now() - interval '31 days' where user_id = ${user.id}`;
  await expect(outside("failed", () => Promise.reject(new Error("no answer")))).rejects.toThrow("no answer");

  await runJob("purge-deeds");
  expect(await sql`select key from private.deeds where user_id = ${user.id}`).toEqual([{ key: "failed" }]);
  expect(await outside("failed", async () => ({ ok: "at once" }))).toEqual({ ok: "at once" });
});
