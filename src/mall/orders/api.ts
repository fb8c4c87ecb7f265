import { queryOptions, skipToken } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { readAllRows } from "@/core/backend/rows";
import { mallKey } from "../queries";

function listOrders(buyerId: string) {
  return readAllRows(() =>
    supabase
      .from("mall_orders")
      .select("id, title, total_quon, payment_status, created_at, item:mall_order_items(product_id)")
      .eq("buyer_user_id", buyerId)
      .order("created_at", { ascending: false })
      .order("id"),
  );
}

export const ordersQuery = (buyerId: string | undefined) =>
  queryOptions({
    queryKey: mallKey("orders", buyerId),
    queryFn: buyerId ? () => listOrders(buyerId) : skipToken,
  });
