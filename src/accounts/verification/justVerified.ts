import { sessionStore } from "@/platform/deviceStore";

const FLAG_KEY = "zumi_just_verified";
const TIME_KEY = "zumi_just_verified_ts";
const JUST_VERIFIED_WINDOW_MS = 5 * 60_000;

/** Asks My AI to welcome the user of this tab. */
export function markJustVerified(): void {
  sessionStore.set(FLAG_KEY, "true");
  sessionStore.set(TIME_KEY, String(Date.now()));
}

export function isJustVerifiedFresh(): boolean {
  const markedAt = Number(sessionStore.get(TIME_KEY));
  return (
    sessionStore.get(FLAG_KEY) === "true" && markedAt > 0 && Date.now() - markedAt < JUST_VERIFIED_WINDOW_MS
  );
}

/** Also takes "just_verified" out of the address, so that a reload does not welcome the user again. */
export function clearJustVerified(): void {
  sessionStore.remove(FLAG_KEY);
  sessionStore.remove(TIME_KEY);
  const url = new URL(location.href);
  if (!url.searchParams.has("just_verified")) return;
  url.searchParams.delete("just_verified");
  history.replaceState(history.state, "", url);
}
