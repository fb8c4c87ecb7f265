import { deviceStore } from "@/platform/deviceStore";
import { supabase } from "../backend/client";
import { clearOwnDeviceToken } from "../push/deviceToken";
import { clearPostRegisterFlow } from "./postRegisterFlow";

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
  clearPostRegisterFlow();
  await clearOwnDeviceToken();
  const ended = await endSession();
  for (const key of deviceStore.keys()) {
    if (key.startsWith("sb-")) deviceStore.remove(key);
  }
  deviceStore.remove("zumi_ref_code");
  // A failed sign-out may tell no listener. With the keys gone, a second one needs no backend and does.
  if (!ended) await endSession();
}
