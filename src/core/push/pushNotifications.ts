import { PushNotifications } from "@capacitor/push-notifications";
import { nativePlatform } from "@/platform/native/bridge";
import { serverTime } from "../async/serverClock";
import { currentUserId } from "../auth/session";
import { supabase } from "../backend/client";
import { followChatNews, onChatNews } from "../chat/chatNews";
import { isMuted } from "../chat/mutedChats";
import { isInAppPath } from "../navigation/inAppPath";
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
    if (isForUser && !isMuted(news.chat_id) && document.visibilityState === "visible") playMessageDing();
  });
  followChatNews({ feeds: [ding] });
}

/** The backend takes the token from whoever used this phone before, and forgets it with the session. */
async function saveDeviceToken(token: string) {
  try {
    const userId = await currentUserId();
    if (!userId) return console.warn("[core/push] a token came while signed out");
    const row = {
      user_id: userId,
      token,
      platform: nativePlatform(),
      last_seen_at: serverTime(),
    };
    const { error } = await supabase.from("device_tokens").upsert(row, { onConflict: "user_id,token" });
    // The backend's message can quote the row, and with it the token.
    if (error) console.warn("[core/push] the token was refused:", error.code);
  } catch (error) {
    console.warn("[core/push] the token was not saved:", error);
  }
}

async function addListeners() {
  await PushNotifications.addListener("registration", ({ value }) => saveDeviceToken(value));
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
async function ensurePushRegistered({ mayAsk = false } = {}) {
  try {
    let { receive } = await PushNotifications.checkPermissions();
    if (receive !== "granted" && mayAsk) ({ receive } = await PushNotifications.requestPermissions());
    if (receive === "granted") await PushNotifications.register();
  } catch (error) {
    console.warn("[core/push] the device was not registered:", error);
  }
}

/** Whoever has the phone next reads nothing of the last user's, also while the backend has yet to hear of the sign-out. */
async function silencePhone() {
  try {
    await PushNotifications.removeAllDeliveredNotifications();
    await PushNotifications.unregister();
  } catch (error) {
    console.warn("[core/push] the phone was not silenced:", error);
  }
}

/** The phone's start-up runs this once. It never fails: the app works without push. */
export async function initPushNotifications() {
  try {
    dingOnNewMessages();
    await addListeners();
    await ensurePushRegistered({ mayAsk: true });
    // Whoever has refused may allow it later, and is not asked again: these events also come whenever the app is opened.
    supabase.auth.onAuthStateChange((event) => {
      if (event === "SIGNED_IN" || event === "TOKEN_REFRESHED") void ensurePushRegistered();
      else if (event === "SIGNED_OUT") void silencePhone();
    });
  } catch (error) {
    console.warn("[core/push] the start failed:", error);
  }
}
