import { queryOptions } from "@tanstack/react-query";
import { serverTime } from "@/core/async/serverClock";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { isTargeted, type Reader } from "./targeting";

function listLiveAnnouncements() {
  return unwrap(
    supabase
      .from("platform_announcements")
      .select("id, title, body, severity, target_filter")
      .eq("status", "live")
      .or("starts_at.is.null,starts_at.lte.now")
      .or("ends_at.is.null,ends_at.gte.now")
      .order("created_at", { ascending: false })
      .limit(20),
  );
}

function listDismissals(userId: string) {
  return unwrap(
    supabase
      .from("user_announcement_states")
      .select("announcement_id")
      .eq("user_id", userId)
      .not("dismissed_at", "is", null),
  );
}

async function loadAnnouncements(reader: Reader) {
  const [live, dismissals] = await Promise.all([listLiveAnnouncements(), listDismissals(reader.userId)]);
  return {
    targeted: live.filter((announcement) => isTargeted(announcement.target_filter, reader)),
    dismissedIds: dismissals.map((state) => state.announcement_id),
  };
}

export const announcementsQuery = (reader: Reader) =>
  queryOptions({
    queryKey: ["announcements", reader],
    queryFn: () => loadAnnouncements(reader),
    // A cached list would bring back, for a moment, a card dismissed since.
    gcTime: 0,
  });

export async function saveDismissal(userId: string, announcementId: string) {
  await supabase
    .from("user_announcement_states")
    .upsert({ user_id: userId, announcement_id: announcementId, dismissed_at: serverTime() });
}

const HISTORY_READ = 100;

/** A mark that is not stored is tried again at the next opening. */
async function markRead(userId: string, announcements: { id: string }[]) {
  if (announcements.length === 0) return;
  const read_at = serverTime();
  await supabase
    .from("user_announcement_states")
    .upsert(announcements.map(({ id }) => ({ user_id: userId, announcement_id: id, read_at })));
}

/** Repeats the row rule's tests, which an administrator passes by, and marks what it lists as read. */
async function openHistory(reader: Reader) {
  const published = await unwrap(
    supabase
      .from("platform_announcements")
      .select(
        "id, title, body, severity, created_at, target_filter, states:user_announcement_states(read_at, dismissed_at)",
      )
      .in("status", ["live", "expired"])
      .or("starts_at.is.null,starts_at.lte.now")
      .order("created_at", { ascending: false })
      .limit(HISTORY_READ),
  );
  const listed = published.filter(({ target_filter }) => isTargeted(target_filter, reader));
  const unread = listed.filter(({ states }) => !states[0]?.read_at);
  void markRead(reader.userId, unread);
  return listed.map(({ states, ...announcement }) => ({
    ...announcement,
    isDismissed: Boolean(states[0]?.dismissed_at),
  }));
}

export const historyQuery = (reader: Reader | null) =>
  queryOptions({
    queryKey: ["announcement-history", reader],
    queryFn: () => (reader ? openHistory(reader) : []),
  });
