import { serverNow } from "@/core/async/serverClock";

const MINUTE_MS = 60_000;

/** Half an hour from now, rounded up to five minutes. */
export function defaultSessionStart(now = serverNow()): Date {
  const start = new Date(now + 30 * MINUTE_MS);
  start.setMinutes(Math.ceil(start.getMinutes() / 5) * 5, 0, 0);
  return start;
}

export const earliestSessionStart = () => serverNow() + 5 * MINUTE_MS;
