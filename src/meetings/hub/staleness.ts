import type { ActivitySession } from "../session/session";

const GRACE_MS = 2 * 3_600_000;

type Timing = Pick<ActivitySession, "status" | "scheduled_at" | "scheduled_duration_min">;

/** Whether a session has been forgotten. One that has begun is safe for its booked length too. */
export function isStale({ status, scheduled_at, scheduled_duration_min }: Timing, now: number): boolean {
  const bookedMs = status === "scheduled" ? 0 : (scheduled_duration_min ?? 0) * 60_000;
  return now - Date.parse(scheduled_at) > Math.max(GRACE_MS, bookedMs);
}
