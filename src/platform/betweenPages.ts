import type * as z from "zod/mini";
import { sessionStore } from "./deviceStore";

/**
 * What the tab's last page has left for this one, as before a reload. When this page ends, it leaves what `leave` gives, or
 * nothing for null. A duplicated tab starts with a copy of the store, so a thing is there only between two pages.
 */
export function takeFromLastPage<T>(key: string, schema: z.ZodMiniType<T>, leave: () => T | null): T | null {
  const left = sessionStore.getJson(key, schema);
  sessionStore.remove(key);
  globalThis.addEventListener?.("pagehide", () => {
    const thing = leave();
    if (thing === null) sessionStore.remove(key);
    else sessionStore.setJson(key, thing);
  });
  return left;
}
