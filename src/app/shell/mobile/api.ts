import { supabase } from "@/core/backend/client";

export function listUnreadThreads(userId: string) {
  return supabase.from("conversations").select("unread_count").eq("user_id", userId).gt("unread_count", 0);
}
