import { PushNotifications } from "@capacitor/push-notifications";
import { nativePlatform } from "@/platform/native/bridge";
import { currentUserId } from "../auth/session";
import { supabase } from "../backend/client";
import { followChatNews, onChatNews } from "../chat/chatNews";
import { isInAppPath } from "../navigation/inAppPath";
import { saveDeviceToken } from "./deviceToken";
import dingAddress from "./ding.wav?inline";

let sound: HTMLAudioElement | undefined;

function playMessageDing() {
  sound ??= new Audio(dingAddress);
  sound.volume = 0.6;
  sound.currentTime = 0;
  // A web view refuses to play before the user's first touch.
  sound.play().catch(() => {});
}

/** What the sender of a notification may put into it. */
interface PushNotificationData {
  path?: unknown;
}

function dingOnNewMessages() {
  const ding = onChatNews(async (news) => {
    const isForUser = news.kind === "message" && news.sender_id !== (await currentUserId());
    if (isForUser && document.visibilityState === "visible") playMessageDing();
  });
  followChatNews({ feeds: [ding] });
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
    console.warn("[core/push] the registration failed:", error),
  );
  await PushNotifications.addListener("pushNotificationReceived", playMessageDing);
  await PushNotifications.addListener("pushNotificationActionPerformed", ({ notification }) => {
    const { path }: PushNotificationData = notification.data ?? {};
    if (isInAppPath(path)) location.assign(path);
  });
}

/** The plugin answers through the "registration" listener, which saves the token for whoever is signed in. */
async function ensurePushRegistered() {
  try {
    if (await hasPermission()) await PushNotifications.register();
    else console.warn("[core/push] the permission was denied");
  } catch (error) {
    console.warn("[core/push] the device was not registered:", error);
  }
}

/** The phone's start-up runs this once. It never fails: the app works without push. */
export async function initPushNotifications() {
  try {
    dingOnNewMessages();
    if (!(await hasPermission())) return console.warn("[core/push] the permission was denied");
    await addListeners();
    await PushNotifications.register();
    supabase.auth.onAuthStateChange((event) => {
      if (event === "SIGNED_IN" || event === "TOKEN_REFRESHED") void ensurePushRegistered();
    });
  } catch (error) {
    console.warn("[core/push] the start failed:", error);
  }
}
