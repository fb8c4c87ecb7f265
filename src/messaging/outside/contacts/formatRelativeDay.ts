/*
 * Labels a time by its local day: the clock from today's midnight on, then yesterday, then days
 * ago.
 */
import { serverNow } from "@/core/async/serverClock";
import { DAY_MS } from "@/core/format/durations";
import { type Text, untranslated } from "@/core/language/text";
import { texts } from "../texts";

export function formatRelativeDay(time: string, now = new Date(serverNow())): Text {
  const date = new Date(time);
  const midnight = new Date(now).setHours(0, 0, 0, 0);
  if (date.getTime() >= midnight) {
    const clock = date.toTimeString().slice(0, 5);
    return untranslated(clock);
  }
  if (date.getTime() >= midnight - DAY_MS) return texts.yesterday;
  // Whole 24-hour spans count, not calendar days: 34 hours give 1.
  return texts.daysAgo(Math.floor((now.getTime() - date.getTime()) / DAY_MS));
}
