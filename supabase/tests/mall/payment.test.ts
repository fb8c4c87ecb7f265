import { afterAll, expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { createSeller, orderStatuses, type Seller } from "../../../local-backend/testing/features/mall.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
  freezeWallet,
  fund,
} from "../../../local-backend/testing/features/money.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import type { Database } from "../../database.types.ts";

type Payment = Database["public"]["Functions"]["distribute_revenue_atomic"]["Args"];

/** Writes an order as the buyer's client would. */
async function placeOrder(
  buyer: TestUser,
  { shopId, productId }: Pick<Seller, "shopId" | "productId">,
  price = 10,
) {
  const { data } = await buyer.client
    .from("mall_orders")
    .insert({ buyer_user_id: buyer.id, merchant_id: shopId, total_quon: price })
    .select("id")
    .single()
    .throwOnError();
  const { id } = data;
  await buyer.client
    .from("mall_order_items")
    .insert({ order_id: id, product_id: productId, unit_price_quon: price, subtotal_quon: price })
    .throwOnError();

  const [product] = await sql<[{ title: string; description: string | null }]>`
    select title, description from mall_products where id = ${productId}`;
  const terms = { order_id: id, ...product };
  const pay = (changes: Partial<Payment> = {}, caller = buyer) =>
    caller.client.rpc("distribute_revenue_atomic", {
      p_user_id: buyer.id,
      p_business_key: "mall_digital",
      p_gross_amount: price,
      p_country_code: "CN",
      p_idempotency_key: `mall-${id}`,
      p_metadata: terms,
      ...changes,
    });
  const report = (payment_status: string) =>
    buyer.client
      .from("mall_orders")
      .update({ payment_status, total_quon: 1 })
      .eq("id", id)
      .select()
      .single()
      .throwOnError();
  return { id, terms, pay, report };
}

afterAll(assertBooksBalance);

test("a deck's file is for its seller and its buyers, who keep it whatever becomes of the work", async () => {
  const [seller, buyer] = await Promise.all([createSeller(), createUserWithQuon(50)]);
  const address = (name: string) =>
    `https://files.example/storage/v1/object/public/published-media/${seller.id}/${name}.pptx?download=Tea.pptx`;
  const works = seller.client.from("my_ai_generated_assets");
  const work = { user_id: seller.id, asset_type: "ppt", asset_data: { file_url: address("deck") } };
  const { data } = await works.insert(work).select("id").single().throwOnError();
  const list = (cover_url: string | null = null) =>
    seller.client
      .from("mall_products")
      .insert({
        merchant_id: seller.shopId,
        my_ai_source_id: data.id,
        title: "Tea",
        price_quon: 10,
        product_type: "digital",
        cover_url,
      })
      .select("id")
      .single();
  const productId = (await list().throwOnError()).data?.id ?? "";
  const seenBy = async ({ client }: Pick<TestUser, "client">) =>
    (await client.from("mall_product_files").select("file_url").eq("product_id", productId)).data;
  expect([await seenBy(buyer), await seenBy({ client: visitorClient() })]).toEqual([[], []]);

  await (await placeOrder(buyer, { ...seller, productId })).pay().throwOnError();
  await works
    .update({ asset_data: { file_url: address("another") } })
    .eq("id", data.id)
    .throwOnError();
  const file = [{ file_url: address("deck") }];
  expect([await seenBy(buyer), await seenBy(seller)]).toEqual([file, file]);

  // These could be taken back or changed after the sale: nothing keeps them.
  for (const file_url of [
    address("deck").replace(seller.id, buyer.id),
    address("de%63k"),
    address("deck").replace("public", "sign"),
    "https://elsewhere.example/deck.pptx",
  ]) {
    await works.update({ asset_data: { file_url } }).eq("id", data.id).throwOnError();
    expect((await list()).error?.code, file_url).toBe("42501");
  }
});

test.each([
  { type: "digital", earned: 6, fulfilment: "auto_completed", toSend: 0 },
  { type: "physical", earned: 9.5, fulfilment: "pending", toSend: 1 },
])("a $type sale pays the shop's owner $earned once, whoever is named and however often", async (sale) => {
  const [seller, buyer] = await Promise.all([
    createSeller({ product_type: sale.type }),
    createUserWithQuon(50, { countryCode: "JP" }),
  ]);
  const order = await placeOrder(buyer, seller);
  const payment = { p_business_key: `mall_${sale.type}`, p_recipient_zumi_number: buyer.zumiNumber };
  const replies = await Promise.all([1, 2, 3].map(() => order.pay(payment)));

  await buyer.client.from("mall_orders").delete().eq("id", order.id).throwOnError();
  const { data: stored } = await order.report("failed");
  expect(stored).toMatchObject({
    payment_status: "paid",
    fulfillment_status: sale.fulfilment,
    total_quon: 10,
    seller_quon: sale.earned,
    buyer_country_code: "JP",
    paid_at: expect.any(String),
  });
  for (const { data } of replies) expect(data).toEqual({ log_id: stored.rpc_distribute_log_id });
  expect([await balanceOf(buyer), await balanceOf(seller)]).toEqual([40, sale.earned]);

  expect((await seller.client.rpc("my_mall_sales")).data).toEqual([
    { orders: 1, gross: 10, net: sale.earned },
  ]);

  const { data: sales } = await seller.client.from("mall_orders").select("recipient");
  expect(sales).toEqual([{ recipient: sale.toSend ? buyer.zumiNumber : null }]);
  const told = await seller.client.from("chat_messages").select("content").like("content", "📦%");
  expect(told.data).toEqual(
    Array(sale.toSend).fill({
      content: expect.stringContaining(`Zumi:${buyer.zumiNumber} has bought "${seller.productTitle}"`),
    }),
  );

  const [others] = await sql<[{ gained: number }]>`
    select sum(amount)::float as gained from quon_wallet_ledger
    where posting_id = ${stored.rpc_distribute_log_id} and direction = 'in' and user_id <> ${seller.id}`;
  expect(others.gained).toBe(10 - sale.earned);
});

test("a buyer keeps a work that its seller has taken off sale, and the order names it as it was", async () => {
  const [seller, buyer, stranger] = await Promise.all([createSeller(), createUserWithQuon(50), createUser()]);
  await (await placeOrder(buyer, seller)).pay().throwOnError();
  await placeOrder(stranger, seller);
  await sql`update mall_products set title = 'Renamed', status = 'deleted' where id = ${seller.productId}`;

  const titlesFor = async ({ client }: TestUser) =>
    (await client.from("mall_products").select("title").eq("id", seller.productId).throwOnError()).data;
  expect([await titlesFor(buyer), await titlesFor(stranger)]).toEqual([[{ title: "Renamed" }], []]);
  const { data: orders } = await buyer.client.from("mall_orders").select("title").throwOnError();
  expect(orders).toEqual([{ title: seller.productTitle }]);
});

test("a second copy of a digital work is sold only to a buyer who was asked", async () => {
  const [work, goods, buyer] = await Promise.all([
    createSeller(),
    createSeller({ product_type: "physical" }),
    createUserWithQuon(50),
  ]);
  const orders = await Promise.all([1, 2].map(() => placeOrder(buyer, work)));
  const answers = await Promise.all(orders.map((order) => order.pay()));
  expect(answers.map(({ error }) => error?.message).sort()).toEqual(["already_owned", undefined]);

  const again = await placeOrder(buyer, work);
  expect((await again.pay({ p_metadata: { ...again.terms, buys_again: true } })).error).toBeNull();
  for (const _ of ["one", "another"]) {
    const order = await placeOrder(buyer, goods);
    expect((await order.pay({ p_business_key: "mall_physical" })).error).toBeNull();
  }
  expect(await balanceOf(buyer)).toBe(10);
});

test("a buyer who lies about the order pays nothing and gets nothing", async () => {
  const [seller, ownShop, buyer, stranger] = await Promise.all([
    createSeller(),
    createSeller(),
    createUserWithQuon(50),
    createUserWithQuon(50),
  ]);
  const order = await placeOrder(buyer, seller);
  const cheap = await placeOrder(buyer, seller, 1);
  const diverted = await placeOrder(buyer, { shopId: ownShop.shopId, productId: seller.productId });

  for (const [attempt, refusal] of [
    [order.pay({ p_gross_amount: 1 }), "price_changed"],
    [cheap.pay(), "price_changed"],
    [cheap.pay({ p_gross_amount: 10 }), "price_changed"],
    [diverted.pay(), "not_on_sale"],
    [order.pay({ p_business_key: "mall_physical" }), "wrong_business"],
    [order.pay({ p_idempotency_key: "mall-other" }), "order_not_found"],
    [order.pay({ p_metadata: { order_id: "nonsense" } }), "order_not_found"],
    [order.pay({}, stranger), "order_not_found"],
    [order.pay({ p_user_id: stranger.id }, stranger), "order_not_found"],
  ] as const) {
    expect((await attempt).error?.message).toBe(refusal);
  }

  expect((await order.report("paid")).data).toMatchObject({ payment_status: "pending", total_quon: 10 });
  await order.report("failed");
  await order.report("pending");
  expect((await order.pay()).error?.message).toBe("order_closed");

  const bornPaid = {
    buyer_user_id: buyer.id,
    merchant_id: seller.shopId,
    total_quon: 10,
    payment_status: "paid",
  };
  expect((await buyer.client.from("mall_orders").insert(bornPaid)).error?.code).toBe("42501");
  expect(await orderStatuses(buyer)).toEqual(["failed", "pending", "pending"]);
  expect(await Promise.all([buyer, stranger, seller].map((user) => balanceOf(user)))).toEqual([50, 50, 0]);
});

test("a buyer does not pay for a work that its seller has described anew since they read of it", async () => {
  const [seller, buyer] = await Promise.all([createSeller(), createUserWithQuon(50)]);
  for (const change of [{ title: "One cup" }, { description: "Without its saucer" }]) {
    const order = await placeOrder(buyer, seller);
    await sql`update mall_products set ${sql(change)} where id = ${seller.productId}`;
    expect((await order.pay()).error?.message).toBe("product_changed");
  }
  expect(await balanceOf(buyer)).toBe(50);
});

test("a frozen wallet is refused in words", async () => {
  const [seller, buyer] = await Promise.all([createSeller(), createUserWithQuon(50)]);
  await freezeWallet(buyer);
  const order = await placeOrder(buyer, seller);
  expect((await order.pay()).error?.message).toBe("wallet_frozen");
});

test("only its buyer and seller read an order, while everyone may count the sales", async () => {
  const [seller, buyer, stranger] = await Promise.all([
    createSeller(),
    createUserWithQuon(50),
    createUserWithQuon(1),
  ]);
  const order = await placeOrder(buyer, seller);
  await order.pay().throwOnError();
  await placeOrder(buyer, seller);
  await fund(seller, 10);
  await (await placeOrder(seller, seller)).pay().throwOnError();

  for (const [{ client }, rows] of [
    [buyer, 1],
    [seller, 1],
    [stranger, 0],
  ] as const) {
    expect((await client.from("mall_orders").select().eq("id", order.id)).data).toHaveLength(rows);
    expect((await client.from("mall_order_items").select().eq("order_id", order.id)).data).toHaveLength(rows);
  }
  expect((await visitorClient().rpc("mall_shop_sold_count", { p_merchant_id: seller.shopId })).data).toBe(1);
});
