import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { UNIQUE_VIOLATION } from "@/core/backend/failureCode";
import { BackendError, unwrap } from "@/core/backend/outcome";
import { leavesOutcomeUnknown } from "@/wallet/payment/paymentKeys";
import { mallKey } from "../queries";
import { splitOf } from "../shares";

function fetchProduct(id: string) {
  return unwrap(
    supabase
      .from("mall_products")
      .select("*, shop:mall_merchants(user_id, creator_zumi_number, enterprise_zumi_number)")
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

interface Buyer {
  id: string;
  countryCode: string;
}

const orders = () => supabase.from("mall_orders");
const paymentSchema = z.object({ log_id: z.string() });

async function payOrder(orderId: string, product: Product, buyer: Buyer) {
  const { id: product_id, price_quon: price, origin_type, listed_via, shop } = product;
  await unwrap(
    supabase
      .from("mall_order_items")
      .insert({ order_id: orderId, product_id, quantity: 1, unit_price_quon: price, subtotal_quon: price }),
  );
  const payment = await unwrap(
    supabase.rpc("distribute_revenue_atomic", {
      p_user_id: buyer.id,
      p_business_key: splitOf(product.product_type).businessKey,
      p_gross_amount: price,
      p_country_code: buyer.countryCode,
      p_idempotency_key: `mall-${orderId}`,
      p_metadata: { order_id: orderId, product_id, origin_type, listed_via },
      p_recipient_zumi_number: shop.creator_zumi_number ?? shop.enterprise_zumi_number ?? undefined,
    }),
  );
  // Only a report: the payment has marked the order itself.
  await orders()
    .update({
      payment_status: "paid",
      fulfillment_status: product.product_type === "digital" ? "auto_completed" : "pending",
      rpc_distribute_log_id: paymentSchema.safeParse(payment).data?.log_id ?? null,
      paid_at: new Date().toISOString(),
    })
    .eq("id", orderId);
}

/**
 * Settles an order whose payment is in doubt by giving it up: a paid order stays paid, and a payment
 * that is still on its way finds it closed.
 */
async function turnsOutPaid(orderId: string): Promise<boolean> {
  const order = await unwrap(
    orders().update({ payment_status: "failed" }).eq("id", orderId).select("payment_status").single(),
  );
  return order.payment_status === "paid";
}

const orderClosed = () => new BackendError({ code: "order_closed", message: "The order was given up" });

/** Places the order and pays it, or settles it if it has been placed before. Throws unless it ends up paid. */
export async function purchaseProduct(product: Product, buyer: Buyer, orderId: string): Promise<void> {
  const placed = await orders().insert({
    id: orderId,
    buyer_user_id: buyer.id,
    merchant_id: product.merchant_id,
    total_quon: product.price_quon,
    is_ios_iap: false,
    payment_status: "pending",
    fulfillment_status: "pending",
    buyer_country_code: buyer.countryCode,
  });
  if (placed.error?.code === UNIQUE_VIOLATION) {
    if (await turnsOutPaid(orderId)) return;
    throw orderClosed();
  }
  if (placed.error) throw new BackendError(placed.error);

  try {
    await payOrder(orderId, product, buyer);
  } catch (error) {
    if (await turnsOutPaid(orderId)) return;
    throw leavesOutcomeUnknown(error) ? orderClosed() : error;
  }
}
