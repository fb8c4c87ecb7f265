import * as z from "zod/mini";
import { takeFromLastPage } from "@/platform/betweenPages";

const keys = new Map<string, string>();

/** This tab's key to the user's or, without one, a guest's seat. It outlasts a reload, which is no second device. */
export function seatKeyOf(sessionId: string, userId: string | null): string {
  const name = `activity_seat:${sessionId}:${userId ?? "guest"}`;
  const known = keys.get(name);
  if (known) return known;

  const key: string = takeFromLastPage(name, z.string(), () => key) ?? crypto.randomUUID();
  keys.set(name, key);
  return key;
}
