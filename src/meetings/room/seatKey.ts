import { sessionStore } from "@/platform/deviceStore";

const keys = new Map<string, string>();

/** This tab's key to the user's or, without one, a guest's seat. It outlasts a reload, which is no second device. */
export function seatKeyOf(sessionId: string, userId: string | null): string {
  const name = `activity_seat:${sessionId}:${userId ?? "guest"}`;
  const known = keys.get(name);
  if (known) return known;

  const key = sessionStore.get(name) ?? crypto.randomUUID();
  keys.set(name, key);
  // A duplicated tab starts with a copy of the store, so the key is there only between two pages.
  sessionStore.remove(name);
  window.addEventListener("pagehide", () => sessionStore.set(name, key));
  return key;
}
