import type { TablesInsert } from "../../../supabase/database.types.ts";
import { sql } from "../backend.ts";
import { createUser } from "../users.ts";

type Id = [{ id: string }];

/** A new seller whose shop sells one product: by default a creator with a digital one for 10 Quon. A business sells goods. */
export async function createSeller(columns: Partial<TablesInsert<"mall_products">> = {}) {
  const seller = await createUser();
  const kind = columns.product_type === "physical" ? "enterprise" : "individual_creator";
  const [shop] = await sql<Id>`
    insert into mall_merchants (user_id, merchant_type, business_name)
    values (${seller.id}, ${kind}, ${seller.displayName}) returning id`;
  const row = {
    merchant_id: shop.id,
    title: `Work of ${seller.displayName}`,
    price_quon: 10,
    product_type: "digital",
    ...columns,
  };
  const [product] = await sql<Id>`insert into mall_products ${sql(row)} returning id`;
  return { ...seller, shopId: shop.id, productId: product.id, productTitle: row.title };
}

export type Seller = Awaited<ReturnType<typeof createSeller>>;

/** The payment status of each of a buyer's orders, oldest first. */
export async function orderStatuses(buyer: { id: string }) {
  const orders = await sql<{ payment_status: string }[]>`
    select payment_status from mall_orders where buyer_user_id = ${buyer.id} order by created_at`;
  return orders.map((order) => order.payment_status);
}
