import { afterAll, expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { buyQuon } from "../../../local-backend/testing/features/checkout.ts";
import { bindReferrer } from "../../../local-backend/testing/features/circles.ts";
import { createSeller } from "../../../local-backend/testing/features/mall.ts";
import { assertBooksBalance, balanceOf, fund } from "../../../local-backend/testing/features/money.ts";
import { createUser, passIdentityCheck, type TestUser } from "../../../local-backend/testing/users.ts";

const threeUsers = () => Promise.all([createUser(), createUser(), createUser()]);

async function membersOf({ client }: TestUser) {
  const read = client.from("circle_members").select("referred_id, circle_level, status, via_name");
  return (await read.order("circle_level").throwOnError()).data;
}

const summaryOf = async ({ client }: TestUser) =>
  (await client.rpc("my_circle_summary").single().throwOnError()).data;

async function movementsOf({ client }: TestUser) {
  const read = client.from("points_ledger").select("change_type, change_amount, balance_after");
  return (await read.order("created_at").throwOnError()).data.map((row) => Object.values(row));
}

afterAll(assertBooksBalance);

test("a member joins two circles, is activated once, and strangers read none of it", async () => {
  const [[a, b, c], stranger] = await Promise.all([threeUsers(), createUser()]);
  await bindReferrer(b, a);
  await bindReferrer(c, b);
  expect(await membersOf(a)).toEqual([
    { referred_id: b.id, circle_level: 1, status: "pending", via_name: null },
    { referred_id: c.id, circle_level: 2, status: "pending", via_name: b.displayName },
  ]);

  await passIdentityCheck(b);
  expect((await membersOf(a))[0]?.status).toBe("kyc_done");
  await buyQuon(b);
  await buyQuon(b);
  await passIdentityCheck(b);

  expect(await movementsOf(a)).toEqual([["referral_b", 100, 100]]);
  expect(await summaryOf(a)).toEqual({
    first_circle: 1,
    second_circle: 1,
    first_circle_active: 1,
    valid_referrals: 1,
    b_points: 100,
    c_points: 50,
    total_points: 100,
    activated_points: 100,
    pending_points: 50,
  });
  expect((await stranger.client.from("referral_relationships").select()).data).toEqual([]);
  expect(await summaryOf(stranger)).toMatchObject({ first_circle: 0, total_points: 0 });
});

test("a sale in the mall pays both referrers, and activates the buyer who is verified afterwards", async () => {
  const [[a, b, c], seller] = await Promise.all([threeUsers(), createSeller()]);
  await Promise.all([bindReferrer(b, a), bindReferrer(c, b), fund(c, 100)]);
  const [order] = await sql<[{ id: string }]>`
    insert into mall_orders (buyer_user_id, merchant_id, total_quon)
    values (${c.id}, ${seller.shopId}, 100) returning id`;
  await sql`
    select private.settle_mall_order(placed, product) from mall_orders placed, mall_products product
    where placed.id = ${order.id} and product.id = ${seller.productId}`;

  // 30 % and 8 % of the ecosystem's 40, less the tax reserve.
  expect([await balanceOf(b), await balanceOf(a)]).toEqual([10.8, 2.88]);
  expect(await movementsOf(b)).toEqual([]);
  await passIdentityCheck(c);
  expect([await movementsOf(b), await movementsOf(a)]).toEqual([
    [["referral_b", 100, 100]],
    [["referral_c", 50, 50]],
  ]);
});

test("a member who is bound late keeps the status earned, and brings their first circle along", async () => {
  const [a, b, c] = await threeUsers();
  await bindReferrer(c, b);
  await Promise.all([passIdentityCheck(b), passIdentityCheck(c), buyQuon(c)]);
  await bindReferrer(b, a);

  expect((await membersOf(a)).map(({ status }) => status)).toEqual(["kyc_done", "activated"]);
  expect(await movementsOf(a)).toEqual([["referral_c", 50, 50]]);
  expect(await movementsOf(b)).toHaveLength(1);
  expect(await sql`select referral_count from user_profiles where user_id = ${a.id}`).toEqual([
    { referral_count: 1 },
  ]);
});
