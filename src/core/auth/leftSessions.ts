import { deviceStore } from "@/platform/deviceStore";
import { supabase } from "../backend/client";
import { sessionIdOf } from "../backend/tokenClaims";

/** Begins the key of each session that this device has left, until the backend has ended it. */
const KEY_PREFIX = "zumi.left-session.";
const REPEAT_MS = 30_000;

export function noteLeftSession(session = supabase.auth.storedSession): void {
  const id = session && sessionIdOf(session);
  if (id) deviceStore.set(KEY_PREFIX + id, "");
}

/** Calls the listener with the id of each session that its user leaves in another window. */
export function onLeftElsewhere(listener: (sessionId: string) => void): void {
  globalThis.addEventListener?.("storage", ({ key, newValue }) => {
    if (newValue !== null && key?.startsWith(KEY_PREFIX)) listener(key.slice(KEY_PREFIX.length));
  });
}

/**
 * Sees to it that the backend ends what the device has left, perhaps without a network: until then the user's
 * notifications come to this phone. The device keeps no token for that, only the sessions' ids.
 */
export async function endLeftSessions(): Promise<void> {
  const keys = deviceStore.keys().filter((key) => key.startsWith(KEY_PREFIX));
  if (keys.length === 0) return;
  const ids = keys.map((key) => key.slice(KEY_PREFIX.length));
  // Its user has closed the page before they were signed out. The next one would show what is theirs.
  const { storedSession } = supabase.auth;
  if (storedSession && ids.includes(sessionIdOf(storedSession) ?? "")) supabase.auth.forgetSession();
  const { error } = await supabase.rpc("sign_out_sessions", { p_ids: ids });
  if (error) setTimeout(endLeftSessions, REPEAT_MS);
  else for (const key of keys) deviceStore.remove(key);
}
