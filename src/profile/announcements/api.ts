/*
 * Reads announcements from the backend, picks those meant for a reader and stores what the user
 * has read or dismissed. The banner query joins the live announcements with the user's dismissals
 * and keeps its result on the device, from where the next start begins. A dismissal edits that
 * result first and is saved afterwards. The history query reads more widely and marks what it
 * lists as read.
 */
import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { serverTime } from "@/core/async/serverClock";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { queryClient } from "@/core/backend/queryClient";
import { readLocalCache, writeLocalCache } from "@/core/cache/localCache";
import { isTargeted, type Reader } from "./targeting";

/**
 * A missing start or end leaves that side of the period open. The limit counts before dismissed
 * and untargeted rows are taken out, so fewer than 20 may be shown.
 */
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

/**
 * Checks the copy read back from the device. The Banner type is inferred from it, so what is
 * written and what is accepted stay in step.
 */
const bannerSchema = z.object({
  shown: z.array(z.object({ id: z.string(), title: z.string(), body: z.string(), severity: z.string() })),
  hasHistory: z.boolean(),
});
type Banner = z.infer<typeof bannerSchema>;

const CACHE_NAME = "announcements";
/** Notices stand for weeks. */
const KEPT_MS = 30 * 24 * 60 * 60 * 1000;

/**
 * Both a fresh load and a dismissal pass through here, so the device's copy follows the query's
 * data. The banner is returned to fit into an expression.
 */
function keepBanner(userId: string, banner: Banner): Banner {
  writeLocalCache(CACHE_NAME, userId, banner);
  return banner;
}

async function loadBanner(reader: Reader) {
  // The two reads run side by side. If either rejects, nothing is kept and the device's copy stays
  // as it was.
  const [live, dismissals] = await Promise.all([listLiveAnnouncements(), listDismissals(reader.userId)]);
  const dismissed = new Set(dismissals.map((state) => state.announcement_id));
  return keepBanner(reader.userId, {
    shown: live
      .filter(({ id, target_filter }) => !dismissed.has(id) && isTargeted(target_filter, reader))
      .map(({ target_filter, ...announcement }) => announcement),
    hasHistory: dismissed.size > 0,
  });
}

/** Starts from the device's copy: the banner stands above every page, and would push it down when it is read. */
export const bannerQuery = (reader: Reader) =>
  queryOptions({
    queryKey: [CACHE_NAME, reader],
    queryFn: () => loadBanner(reader),
    // A missing copy must become undefined, because the query would take null for loaded data.
    initialData: () => readLocalCache(CACHE_NAME, reader.userId, bannerSchema, KEPT_MS) ?? undefined,
    // An app may stay open for days, and a wrong announcement is revoked within minutes.
    refetchOnWindowFocus: true,
  });

export async function dismiss(reader: Reader, announcementId: string) {
  const { queryKey } = bannerQuery(reader);
  // A read begun before the dismissal could finish after the edit below and bring the announcement
  // back, so it is cancelled first.
  await queryClient.cancelQueries({ queryKey });
  // With no banner loaded the updater returns undefined, which leaves the query's data alone.
  queryClient.setQueryData(
    queryKey,
    (banner) =>
      banner &&
      keepBanner(reader.userId, {
        shown: banner.shown.filter(({ id }) => id !== announcementId),
        hasHistory: true,
      }),
  );
  await saveDismissal(reader.userId, announcementId);
}

async function saveDismissal(userId: string, announcementId: string) {
  await supabase
    .from("user_announcement_states")
    .upsert({ user_id: userId, announcement_id: announcementId, dismissed_at: serverTime() });
}

const HISTORY_READ = 100;

/** A mark that is not stored is tried again at the next opening. */
async function markRead(userId: string, announcements: { id: string }[]) {
  if (announcements.length === 0) return;
  // One time serves the whole batch. The rows carry no dismissed_at, so the upsert leaves an
  // earlier dismissal in place.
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
  // An announcement without a state row has no first state and counts as unread. Those already
  // marked keep their first read time.
  const unread = listed.filter(({ states }) => !states[0]?.read_at);
  // Not awaited, so the list does not wait for the marks to be stored.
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
