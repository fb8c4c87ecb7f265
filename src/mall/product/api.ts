import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { failureCode } from "@/core/backend/failureCode";
import { BackendError, unwrap } from "@/core/backend/outcome";
import { queryClient } from "@/core/backend/queryClient";
import { defineDeed } from "@/core/deeds/defineDeed";
import { leavesOutcomeUnknown } from "@/core/deeds/performDeed";
import type { ProductSummary } from "../catalog/api";
import { mallKey, reloadMall } from "../queries";
import { businessOf } from "../shares";

function fetchProduct(id: string) {
  return unwrap(
    supabase
      .from("mall_products")
      // The work itself is only there for its buyers and its seller.
      .select(
        "*, shop:mall_merchants(user_id, creator_zumi_number, enterprise_zumi_number), work:mall_product_files(file_url)",
      )
      .eq("id", id)
      .maybeSingle(),
  );
}

export const productQuery = (id: string) =>
  queryOptions({
    queryKey: mallKey("product", id),
    // A mistyped link names no product; the backend would call it an error.
    queryFn: () => (z.guid().safeParse(id).success ? fetchProduct(id) : null),
  });

export type Product = NonNullable<Awaited<ReturnType<typeof fetchProduct>>>;

/** The product as a list of the mall or of its shop has just shown it. */
export function findListedProduct(id: string): ProductSummary | undefined {
  const latest = queryClient.getQueriesData<ProductSummary[]>({ queryKey: mallKey("latest") });
  const shops = queryClient.getQueriesData<{ products: ProductSummary[] }>({
    queryKey: mallKey("storefront"),
  });
  const listed = [...latest.map(([, products]) => products), ...shops.map(([, shop]) => shop?.products)];
  return listed.flatMap((products) => products ?? []).find((product) => product.id === id);
}

interface MallPurchase {
  productId: string;
  buyerId: string;
  countryCode: string;
  /** The buyer has a copy of the digital work, and was asked. */
  buysAgain?: boolean;
}

/** Places the order and pays it. The order's id is the purchase's key, so each step can be repeated. */
async function purchaseProduct(product: Product, buyer: MallPurchase, orderId: string): Promise<void> {
  const { id: product_id, price_quon: price, title, description, origin_type, listed_via, shop } = product;
  await unwrap(
    supabase.from("mall_orders").upsert(
      {
        id: orderId,
        buyer_user_id: buyer.buyerId,
        merchant_id: product.merchant_id,
        total_quon: price,
        is_ios_iap: false,
        payment_status: "pending",
        fulfillment_status: "pending",
        buyer_country_code: buyer.countryCode,
      },
      { ignoreDuplicates: true },
    ),
  );
  await unwrap(
    supabase
      .from("mall_order_items")
      .upsert(
        { order_id: orderId, product_id, quantity: 1, unit_price_quon: price, subtotal_quon: price },
        { ignoreDuplicates: true },
      ),
  );
  // The payment marks the order itself.
  const { error } = await supabase.rpc("distribute_revenue_atomic", {
    p_user_id: buyer.buyerId,
    p_business_key: businessOf(product.product_type),
    p_gross_amount: price,
    p_country_code: buyer.countryCode,
    p_idempotency_key: `mall-${orderId}`,
    p_metadata: {
      order_id: orderId,
      product_id,
      title,
      description,
      origin_type,
      listed_via,
      buys_again: buyer.buysAgain,
    },
    p_recipient_zumi_number: shop.creator_zumi_number ?? shop.enterprise_zumi_number ?? undefined,
  });
  if (!error) return;
  const order = supabase.from("mall_orders");
  // The buyer is asked first, and may not want it: no order that failed.
  if (failureCode(error) === "already_owned") await order.delete().eq("id", orderId);
  // Without an answer the order waits for the next try.
  else if (!leavesOutcomeUnknown(error)) await order.update({ payment_status: "failed" }).eq("id", orderId);
  throw new BackendError(error);
}

export const mallPurchase = defineDeed("mall-purchase", () => ({
  async act(buyer: MallPurchase, orderId, product?: Product) {
    if (product) await purchaseProduct(product, buyer, orderId);
  },
  follow: () => void reloadMall(),
}));
