/*
 * Sums up each linked outside platform in one row: how many contacts or threads, the newest text
 * and its time. The linked accounts are read first, then the platforms side by side, each with its
 * own fallback. The hook serves the result through the query cache, reloads it on outside news,
 * and fills in placeholder rows until there is data.
 */
import { queryOptions, skipToken, useQuery } from "@tanstack/react-query";
import { reloadQueries } from "@/core/backend/queryClient";
import { useExpectedRows } from "@/core/cache/useExpectedRows";
import { useFirstScreenShown } from "@/core/shell/firstScreen";
import { OUTSIDE_PLATFORMS, type OutsidePlatform, readNotification } from "../outside/platforms";
import { shortened } from "../outside/shortened";
import { useOutsideNews } from "../outside/useOutsideNews";
import { listEmailThreads, listLinkedPlatforms, listNotifications } from "./api";
import { quoteLabel } from "./preview";

const PREVIEW_LENGTH = 30;

export interface PlatformSummary {
  platform: OutsidePlatform | "email";
  /** Distinct contacts, or for e-mail the threads. */
  count: number;
  /** Null when the platform's rows could not be read. */
  preview: string | null;
  /**
   * The time of the newest row read, or null when there is none or the read failed.
   */
  lastAt: string | null;
}

/**
 * The rows come newest first and are capped by listNotifications, so the count covers recent
 * contacts, not all there ever were.
 */
async function summariseMessenger(userId: string, platform: OutsidePlatform): Promise<PlatformSummary> {
  const rows = await listNotifications(userId, platform);
  // Notices without a contact id are left out of the count: ids "a", "a" and "" make 1.
  const notices = rows.map((row) => readNotification(platform, row.content));
  return {
    platform,
    count: new Set(notices.flatMap((notice) => notice.contactId || [])).size,
    preview: quoteLabel(shortened(notices[0]?.text ?? "", PREVIEW_LENGTH)),
    lastAt: rows[0]?.created_at ?? null,
  };
}

/**
 * Capped as well, so the count stops at the limit of listEmailThreads. An empty subject gives way
 * to the AI summary.
 */
async function summariseEmail(userId: string): Promise<PlatformSummary> {
  const threads = await listEmailThreads(userId);
  const [newest] = threads;
  return {
    platform: "email",
    count: threads.length,
    preview: quoteLabel(shortened(newest?.subject || newest?.ai_summary || "", PREVIEW_LENGTH)),
    lastAt: newest?.last_message_at ?? null,
  };
}

/** The row is the only way to that platform's inbox, so a failed read costs no more than its figures. */
function summarise(userId: string, platform: PlatformSummary["platform"]): Promise<PlatformSummary> {
  const summary = platform === "email" ? summariseEmail(userId) : summariseMessenger(userId, platform);
  // Caught for each platform, because a single rejection would otherwise fail the Promise.all in
  // loadSummaries and take the other rows with it.
  return summary.catch((error) => {
    console.warn("[messaging/list] a summary was not read:", error);
    return { platform, count: 0, preview: null, lastAt: null };
  });
}

async function loadSummaries(userId: string): Promise<PlatformSummary[]> {
  // Not caught here: without the linked accounts there is no telling which rows to show, so the
  // whole query fails.
  const linked = new Set((await listLinkedPlatforms(userId)).map((account) => account.platform));
  return Promise.all([
    ...OUTSIDE_PLATFORMS.filter(({ name }) => linked.has(name)).map((platform) =>
      summarise(userId, platform),
    ),
    ...(linked.has("gmail") ? [summarise(userId, "email")] : []),
  ]);
}

/**
 * Without a user the skip token keeps the query from running at all.
 */
const platformSummariesQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: ["platform_summaries", userId],
    queryFn: userId ? () => loadSummaries(userId) : skipToken,
  });

export const summaryName = ({ platform }: Pick<PlatformSummary, "platform">) =>
  platform === "email" ? platform : platform.name;

/**
 * In the order of loadSummaries, e-mail last, so that placeholders stand where the real rows will.
 */
const PLATFORMS = [...OUTSIDE_PLATFORMS, "email"] as const;

/** One summary for each outside platform that the user has linked. They never hold up the list, nor push it down. */
export function usePlatformSummaries(userId: string | undefined): PlatformSummary[] {
  const query = platformSummariesQuery(userId);
  // The request waits until the first screen is shown.
  const { data } = useQuery({ ...query, enabled: useFirstScreenShown() });
  // Reloads only if at least one platform is linked; before the first answer there is nothing to
  // renew.
  useOutsideNews(() => data?.length && void reloadQueries(query.queryKey));
  // The names given back choose the placeholders: with just "email" and no data yet, there is one
  // row with count 0 and a dash.
  const names = useExpectedRows("platform_summaries", data?.map(summaryName));
  return (
    data ??
    PLATFORMS.filter((platform) => names.includes(summaryName({ platform }))).map((platform) => ({
      platform,
      count: 0,
      preview: "—",
      lastAt: null,
    }))
  );
}
