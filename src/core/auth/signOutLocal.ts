import { deviceStore } from "@/platform/deviceStore";
import { withTimeout } from "../async/withTimeout";
import { supabase } from "../backend/client";
import { endLeftSessions, noteLeftSession } from "./leftSessions";
import { clearPostRegisterFlow } from "./postRegisterFlow";
import { keepOnlyTextsOf, noteLeaving } from "./session";

/** How long the farewell to the backend may hold up the user. */
const PATIENCE_MS = 2500;

async function endSession(): Promise<boolean> {
  try {
    const { error } = await supabase.auth.signOut({ scope: "local" });
    return !error;
  } catch {
    return false;
  }
}

/** Ends the session on this device, also when the backend cannot be reached. */
export async function signOutLocal(): Promise<void> {
  noteLeaving();
  clearPostRegisterFlow();
  noteLeftSession();
  const ended = await withTimeout(endSession(), PATIENCE_MS, false);
  supabase.auth.forgetSession();
  for (const key of deviceStore.keys()) {
    if (key.startsWith("sb-")) deviceStore.remove(key);
  }
  keepOnlyTextsOf(null);
  deviceStore.remove("zumi_ref_code");
  // A failed sign-out may tell no listener. With the session gone, a second one needs no backend and does.
  if (!ended) await endSession();
  void endLeftSessions();
}
