import { supabase } from "@/core/backend/client";

export function listLiveAnnouncements() {
  const now = new Date().toISOString();
  return supabase
    .from("platform_announcements")
    .select("id, title, body, severity, target_filter")
    .eq("status", "live")
    .or(`starts_at.is.null,starts_at.lte.${now}`)
    .or(`ends_at.is.null,ends_at.gte.${now}`)
    .order("created_at", { ascending: false })
    .limit(20);
}

export function listDismissals(userId: string) {
  return supabase
    .from("user_announcement_states")
    .select("announcement_id")
    .eq("user_id", userId)
    .not("dismissed_at", "is", null);
}

export async function saveDismissal(userId: string, announcementId: string) {
  await supabase
    .from("user_announcement_states")
    .upsert({ user_id: userId, announcement_id: announcementId, dismissed_at: new Date().toISOString() });
}
