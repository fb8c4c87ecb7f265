import { expect, test } from "vitest";
import { runJob, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { ring } from "../../../local-backend/testing/features/calls.ts";
import { bindReferrer } from "../../../local-backend/testing/features/circles.ts";
import { openLiveRoom } from "../../../local-backend/testing/features/live.ts";
import { createSeller } from "../../../local-backend/testing/features/mall.ts";
import { scheduleMeeting } from "../../../local-backend/testing/features/meetings.ts";
import { fund, sendQuon, signContract } from "../../../local-backend/testing/features/money.ts";
import { createTrader, giveNumber } from "../../../local-backend/testing/features/numbers.ts";
import { createEvent } from "../../../local-backend/testing/features/pageants.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, passIdentityCheck, type TestUser } from "../../../local-backend/testing/users.ts";
import { outcome } from "./outcome.ts";

/** Gives the user as they are afterwards. */
async function swapTo(user: TestUser, zumiNumber: string) {
  expect(
    await outcome(user, "rodeve-swap-number", {
      old_zumi_number: user.zumiNumber,
      target_zumi_number: zumiNumber,
      expected_fee: 10,
    }),
  ).toBe("ok");
  return { ...user, zumiNumber };
}

/** Takes its tables from the catalogue, so that it also meets those of a new feature. */
async function tablesNaming(number: string) {
  const tables = await sql<{ schema: string; name: string }[]>`
    select distinct table_schema as schema, table_name as name
    from information_schema.columns join information_schema.tables using (table_schema, table_name)
    where table_schema in ('public', 'private') and table_type = 'BASE TABLE' and data_type in ('text', 'jsonb', 'ARRAY')
    order by name`;
  const naming: string[] = [];
  for (const { schema, name } of tables) {
    const rows = await sql`
      select from ${sql(schema)}.${sql(name)} as stored where stored::text ~ ${`\\m${number}\\M`} limit 1`;
    if (rows.length > 0) naming.push(name);
  }
  return naming;
}

/** The columns that name a user by their number of today. */
const FOLLOWING = {
  act_sessions: ["host_zumi_number"],
  ai_execution_wallets: ["ai_id"],
  arena_config: ["organizer_zumi_id", "owner_zumi_id", "sponsor_zumi_id"],
  country_division_owners: ["owner_zumi_number"],
  external_partners: ["partner_zumi_number"],
  lucky_draw_results: ["winner_zumi_number"],
  mall_merchants: ["creator_zumi_number", "shop_zumi_number"],
  pageant_events: ["organizer_zumi_number"],
  user_profiles: ["zumi_number"],
  users: ["benefit_zumi_number", "zumi_number"],
};

/** Those that record the past, or hold a number that is no user's. */
const STAYING = [
  "act_subtitles.speaker_zumi_number",
  "active_calls.callee_zumi_number",
  "active_calls.caller_zumi_number",
  "referral_events.ref_zumi_number",
  "mall_merchants.enterprise_zumi_number",
  "treasury_pools.zumi_number",
];

test("every column outside the market that holds a number is known to follow a swap or to stay", async () => {
  const columns = await sql<{ name: string }[]>`
    select table_name || '.' || column_name as name
    from information_schema.columns join information_schema.tables using (table_schema, table_name)
    where table_schema in ('public', 'private') and table_type = 'BASE TABLE'
      and column_name ~ 'zumi|^ai_id$' and table_name !~ '^(number|test)_'`;
  const following = Object.entries(FOLLOWING).flatMap(([table, names]) =>
    names.map((name) => `${table}.${name}`),
  );
  expect(columns.map(({ name }) => name).sort()).toEqual([...following, ...STAYING].sort());
});

/** As someone finds them who opens a text of that time in which the number stands. */
async function meantBy(number: string, { client }: Pick<TestUser, "client">, written_at: string) {
  const { body } = await callFunction(client, "find-person", { zumi_number: number, written_at });
  return body.person && { id: body.person.user_id, zumiNumber: body.person.zumi_number };
}

test("after a swap the user is found under the new number, and the old one brings its next holder nothing", async () => {
  const [seller, friend, member, successor] = await Promise.all([
    createSeller(),
    createTrader({ quon: 20 }),
    createUser(),
    createTrader({ quon: 20, verified: true }),
  ]);
  await Promise.all([fund(seller, 50), signContract(seller), passIdentityCheck(seller)]);
  // A first swap, since a sign-up's number is one of a series, whose digits another test may have stored.
  const before = await swapTo(seller, await giveNumber(seller));
  const old = before.zumiNumber;
  await Promise.all([
    bindReferrer(member, before),
    scheduleMeeting(before),
    openLiveRoom(before),
    sendQuon("direct", friend, before, 1),
    sql`select private.find_or_create_direct_chat(${friend.id}, ${before.id})`,
    sql`select private.top_up_ai_wallet(${`test:${before.id}`}, ${before.id}, 5, null)`,
    sql`select private.name_number_heir(${before.id}, ${old}, ${friend.zumiNumber}, 'manual')`,
    sql`select private.subgrant_number(${before.id}, ${old}, ${friend.zumiNumber}, '{call}', 7)`,
    sql`
      insert into external_partners (partner_user_id, partner_zumi_number, partner_type, partner_display_name, role)
      values (${before.id}, ${old}, 'individual', 'Partner', 'sponsor')`,
    sql`update mall_merchants set business_name = ${old} where user_id = ${before.id}`,
    createEvent({ organizer_zumi_number: old }),
    sql`
      insert into arena_config (owner_zumi_id, organizer_zumi_id, sponsor_zumi_id, created_at)
      values (${old}, ${old}, ${`Zumi:${old}`}, '2000-01-01')`,
    sql`insert into country_division_owners values ('XS', ${before.id}, ${old})`,
    sql`
      insert into lucky_draw_results
        (season_id, contest_id, winner_user_id, winner_zumi_number, ticket_number, prize_amount, prize_rank, draw_id)
      select id, id, ${before.id}, ${old}, '1A2B3C4D', 500, 1, gen_random_uuid() from arena_config limit 1`,
  ]);
  expect(await tablesNaming(old)).toEqual(expect.arrayContaining(Object.keys(FOLLOWING)));
  const call = await ring(friend, before);
  await before.client.from("active_calls").update({ status: "answered" }).eq("id", call.id);

  const user = await swapTo(before, await giveNumber(before));
  expect(await tablesNaming(old), "only the market and the records of the past").toEqual([
    "active_calls",
    "admin_audit_logs",
    "number_bearers",
    "number_marketplace",
    "number_ownership_history",
    "number_reserved_pool",
  ]);

  const meeting = await scheduleMeeting(friend);
  async function reach(number: string) {
    const ask = async (name: string, body: object) => (await callFunction(friend.client, name, body)).body;
    const found = await ask("search-users", { q: number });
    const invited = await ask("send-meeting-invitation", {
      session_id: meeting.id,
      invitee_zumi_numbers: [number],
    });
    const params = { to_zumi_number: number, amount: 1 };
    const paid = await ask("myai-action-prepare", { intent_key: "wallet.transfer.send", params });
    return { found: found.data.users[0]?.user_id, invited: invited.sent.length > 0, paid: paid.ok };
  }
  expect(await reach(old)).toEqual({ found: undefined, invited: false, paid: false });
  expect(await reach(user.zumiNumber)).toEqual({ found: user.id, invited: true, paid: true });
  expect((await user.client.from("business_circles").select("user_id")).data).toEqual([
    { user_id: user.zumiNumber },
  ]);

  async function followLinks(number: string) {
    const newcomer = await createUser();
    await bindReferrer(newcomer, { zumiNumber: number });
    const [referrer] = await sql`
      select referrer_id as id from private.user_referrers where user_id = ${newcomer.id}`;
    const login = { identifier: number, password: seller.password };
    const { body } = await callFunction(visitorClient(), "resolve-login-identifier", login);
    const shop = await visitorClient().rpc("shop_by_number", { p_number: number }).maybeSingle();
    return { signsIn: body.data?.email === seller.email, shop: shop.data?.user_id, inviter: referrer?.id };
  }
  for (const number of [old, user.zumiNumber]) {
    expect(await followLinks(number)).toEqual({ signsIn: true, shop: user.id, inviter: user.id });
  }

  await sql`update number_marketplace set quarantine_until = now() where zumi_number = ${old}`;
  await runJob("end-number-quarantines");
  await sql`select private.hand_over_number(${old}, ${successor.id}, 'platform_sale', null)`;
  await swapTo(successor, old);

  for (const table of [
    "active_calls",
    "act_sessions",
    "chat_conversations",
    "referral_relationships",
  ] as const) {
    expect((await successor.client.from(table).select("id")).data, table).toEqual([]);
  }
  const mayEnter = await sql`
    select user_id from users where zumi_number in (${old}, ${user.zumiNumber}) and private.is_in_call(user_id, ${call.id})`;
  expect(mayEnter).toEqual([{ user_id: user.id }]);
  expect(await reach(old)).toEqual({ found: successor.id, invited: true, paid: true });
  expect(await followLinks(old)).toEqual({ signsIn: false, shop: undefined, inviter: successor.id });

  const now = new Date().toISOString();
  expect(await meantBy(old, friend, call.created_at)).toEqual({ id: user.id, zumiNumber: user.zumiNumber });
  expect(await meantBy(old, friend, now)).toEqual({ id: successor.id, zumiNumber: old });
});

test("whoever asks to be friends, makes an offer or buys something can be answered after a swap", async () => {
  const [holder, stranger] = await Promise.all([createSeller({ product_type: "physical" }), createUser()]);
  const spare = await giveNumber(holder);
  const deeds = [
    async (asker: TestUser) => {
      const [user_a_id = "", user_b_id = ""] = [asker.id, holder.id].sort();
      const row = { user_a_id, user_b_id, a_confirmed: true, b_confirmed: true };
      await asker.client.from("friendships").insert(row).throwOnError();
    },
    (asker: TestUser) => sql`select private.request_number(${asker.id}, ${spare}, 50, null, null)`,
    (asker: TestUser) => sql`
      with bought as (
        insert into mall_orders (buyer_user_id, merchant_id, total_quon)
        values (${asker.id}, ${holder.shopId}, 10) returning *
      )
      select private.settle_mall_order(bought, product)
      from bought, mall_products as product where product.id = ${holder.productId}`,
  ];
  for (const ask of deeds) {
    const asker = await createTrader({ quon: 20, verified: true });
    await ask(asker);
    const { data } = await holder.client
      .from("chat_messages")
      .select("created_at, metadata")
      .like("content", `%Zumi:${asker.zumiNumber}%`)
      .single()
      .throwOnError();
    expect(data.metadata).toMatchObject({
      inline_actions: [{ action: "open_page", path: expect.stringMatching(`=${asker.zumiNumber}$`) }],
    });
    const { id, zumiNumber } = await swapTo(asker, await giveNumber(asker));
    expect(await meantBy(asker.zumiNumber, holder, data.created_at)).toEqual({ id, zumiNumber });
    expect(await meantBy(asker.zumiNumber, stranger, data.created_at)).toBeNull();
  }
});
