import { deviceStore } from "@/platform/deviceStore";
import { currentUserId } from "../auth/session";
import { supabase } from "../backend/client";

/** In the device store, so that a sign-out after a restart still knows which row to delete. */
const SAVED_TOKEN_KEY = "zumi.push.token";

// A backend message can quote the row, and with it the token: only error codes are logged.

export async function saveDeviceToken(token: string, platform: string) {
  try {
    const userId = await currentUserId();
    if (!userId) return console.warn("[core/push] a token came while signed out");

    // The backend takes the token away from whoever used this device before.
    const { error } = await supabase
      .from("device_tokens")
      .upsert(
        { user_id: userId, token, platform, last_seen_at: new Date().toISOString() },
        { onConflict: "user_id,token" },
      );
    if (error) return console.warn("[core/push] the token was refused:", error.code);

    deviceStore.set(SAVED_TOKEN_KEY, token);
  } catch (error) {
    console.warn("[core/push] the token was not saved:", error);
  }
}

/** Stops this device receiving the user's notifications. Call it while the session still stands. */
export async function clearOwnDeviceToken() {
  const token = deviceStore.get(SAVED_TOKEN_KEY);
  if (!token) return;
  deviceStore.remove(SAVED_TOKEN_KEY);

  try {
    const userId = await currentUserId();
    if (!userId) return;
    const { error } = await supabase.from("device_tokens").delete().match({ user_id: userId, token });
    if (error) console.warn("[core/push] the token was not removed:", error.code);
  } catch (error) {
    console.warn("[core/push] the token was not removed:", error);
  }
}
