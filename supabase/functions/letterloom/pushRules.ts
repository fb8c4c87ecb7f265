import type { Settings } from "../_shared/settings.ts";

export type PushRules = {
  active_hours_start: string;
  active_hours_end: string;
  priority_threshold: string;
  weekend_mode: boolean;
  type_filters: string[];
};

export type RatedMail = {
  priority: "need_action" | "informational" | "low";
  zone: string;
  sender: "muted" | "vip" | "other";
};

export type LocalTime = { date: string; time: string; isWeekend: boolean };

/** For what concerns all users, and for an owner whose device has not told where it is. */
export const timeZoneOf = (settings: Settings) => settings.LETTERLOOM_TIME_ZONE || "UTC";

export function localTime(instant: Date, timeZone: string): LocalTime {
  // Swedish writes "2026-01-31 08:00:00".
  const [date = "", time = ""] = instant.toLocaleString("sv-SE", { timeZone }).split(" ");
  return { date, time, isWeekend: [0, 6].includes(new Date(date).getUTCDay()) };
}

const RISING_PRIORITIES = ["low", "informational", "need_action"];

/** The hours may cross midnight; equal ends mean the whole day. */
const isActive = ({ active_hours_start: start, active_hours_end: end }: PushRules, time: string) =>
  start < end ? start <= time && time < end : start <= time || time < end;

/** Which rule keeps the mail out of the chat for now, if any does. */
export function obstacleTo({ priority, zone, sender }: RatedMail, rules: PushRules, now: LocalTime) {
  if (sender === "muted") return "muted";
  if (sender !== "vip") {
    if (RISING_PRIORITIES.indexOf(priority) < RISING_PRIORITIES.indexOf(rules.priority_threshold)) {
      return "below_threshold";
    }
    if (!rules.type_filters.includes(zone)) return "type_filtered";
  }
  if (rules.weekend_mode && now.isWeekend && zone !== "privacy" && zone !== "emotional") return "weekend";
  if (priority !== "need_action" && !isActive(rules, now.time)) return "outside_hours";
  return null;
}
