import { supabase } from "@/core/backend/client";

export function listMyOrders(userId: string) {
  return supabase
    .from("mall_orders")
    .select("id, total_quon, payment_status, created_at")
    .eq("buyer_user_id", userId)
    .order("created_at", { ascending: false });
}
