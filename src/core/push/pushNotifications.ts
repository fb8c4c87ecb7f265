import { PushNotifications } from "@capacitor/push-notifications";
import { nativePlatform } from "@/platform/native/bridge";
import { currentUserId } from "../auth/session";
import { supabase } from "../backend/client";
import { isInAppPath } from "../navigation/inAppPath";
import { realtime } from "../realtime/client";
import { saveDeviceToken } from "./deviceToken";
import { playMessageDing } from "./messageDing";

function dingOnNewMessages() {
  const channel = realtime
    .channel("ding-on-new-message")
    .on<{ sender_id: string | null }>(
      "postgres_changes",
      { event: "INSERT", schema: "public", table: "chat_messages" },
      async ({ new: message }) => {
        const userId = await currentUserId();
        const fromSomeoneElse = userId !== null && message.sender_id !== userId;
        if (fromSomeoneElse && document.visibilityState === "visible") playMessageDing();
      },
    )
    .subscribe();
  window.addEventListener("beforeunload", () => void realtime.removeChannel(channel));
}

async function hasPermission(): Promise<boolean> {
  if ((await PushNotifications.checkPermissions()).receive === "granted") return true;
  return (await PushNotifications.requestPermissions()).receive === "granted";
}

async function addListeners() {
  await PushNotifications.addListener("registration", ({ value }) =>
    saveDeviceToken(value, nativePlatform()),
  );
  await PushNotifications.addListener("registrationError", (error) =>
    console.warn("[push] registration error", error),
  );
  await PushNotifications.addListener("pushNotificationReceived", playMessageDing);
  await PushNotifications.addListener("pushNotificationActionPerformed", ({ notification }) => {
    const path: unknown = notification.data?.path;
    if (isInAppPath(path)) location.assign(path);
  });
}

/** The plugin answers through the "registration" listener, which saves the token for whoever is signed in. */
async function ensurePushRegistered() {
  try {
    if (await hasPermission()) await PushNotifications.register();
    else console.warn("[push] permission denied");
  } catch (error) {
    console.warn("[push] ensurePushRegistered failed", error);
  }
}

/** The phone's start-up runs this once. It never fails: the app works without push. */
export async function initPushNotifications() {
  try {
    dingOnNewMessages();
    if (!(await hasPermission())) return console.warn("[push] init: permission denied");
    await addListeners();
    await PushNotifications.register();
    supabase.auth.onAuthStateChange((event) => {
      if (event === "SIGNED_IN" || event === "TOKEN_REFRESHED") void ensurePushRegistered();
    });
  } catch (error) {
    console.warn("[push] init failed", error);
  }
}
