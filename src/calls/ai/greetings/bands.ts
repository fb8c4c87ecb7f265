/*
 * Sorts a visit count, an hour and a birth date into the coarse bands that greetings go by.
 */
import { serverNow } from "@/core/async/serverClock";

export type VisitBand = "first" | "second" | "third" | "returning" | "frequent";
export type TimeBand = "morning" | "noon" | "afternoon" | "evening" | "night";
export type AgeBand = "teen" | "young" | "adult" | "senior" | "unknown";

const YEAR_MS = 365.25 * 24 * 60 * 60 * 1000;

export function visitBandOf(count: number): VisitBand {
  if (count <= 1) return "first";
  if (count === 2) return "second";
  if (count === 3) return "third";
  return count < 10 ? "returning" : "frequent";
}

export function timeOfDayBand(date = new Date()): TimeBand {
  // The hour is the device's own. Night spans midnight, from 22:00 to 4:59, so both ends are
  // tested together.
  const hour = date.getHours();
  if (hour < 5 || hour >= 22) return "night";
  if (hour < 11) return "morning";
  if (hour < 13) return "noon";
  return hour < 18 ? "afternoon" : "evening";
}

export function ageBandOf(birthDate?: string): AgeBand {
  const age = (serverNow() - Date.parse(birthDate ?? "")) / YEAR_MS;
  // Must precede the comparisons: they are all false for NaN, so a missing or unreadable date
  // would end up as senior.
  if (Number.isNaN(age)) return "unknown";
  if (age < 18) return "teen";
  if (age < 30) return "young";
  return age < 55 ? "adult" : "senior";
}
