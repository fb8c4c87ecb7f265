/*
 * Runs the phone's start-up as a list of steps, one after the other, where a step that rejects is
 * passed over and the next still runs. Plugins are imported inside the steps, so one that fails to
 * load costs only its own feature. The splash and push steps merely set timers, and the start-up
 * can end before those fire.
 */
import { emitAppEvent } from "@/platform/appEvents";

const SPLASH_FADE_MS = 250;
const SPLASH_AFTER_LOAD_MS = 450;
const SPLASH_AT_LATEST_MS = 3000;
const PUSH_DELAY_MS = 1500;

/** Calls back with the current state and on every change. */
async function initNetworkWatch(callback: (online: boolean) => void) {
  try {
    const { Network } = await import("@capacitor/network");
    // Listens before it asks for the current state, so that a change between the two is not
    // missed.
    await Network.addListener("networkStatusChange", ({ connected }) => callback(connected));
    callback((await Network.getStatus()).connected);
  } catch {
    window.addEventListener("online", () => callback(true));
    window.addEventListener("offline", () => callback(false));
    callback(navigator.onLine);
  }
}

/** A phone that lacks a plugin or refuses a call starts without that feature. */
async function attempt(step: () => Promise<unknown>) {
  await step().catch(() => {});
}

async function styleStatusBar() {
  const { StatusBar, Style } = await import("@capacitor/status-bar");
  // Each call has its own attempt: within a shared one, a refused style would skip the colour and
  // the overlay.
  await attempt(() => StatusBar.setStyle({ style: Style.Dark }));
  await attempt(() => StatusBar.setBackgroundColor({ color: "#000000" }));
  await attempt(() => StatusBar.setOverlaysWebView({ overlay: false }));
}

async function scheduleSplashHiding() {
  const { SplashScreen } = await import("@capacitor/splash-screen");
  const hide = () => attempt(() => SplashScreen.hide({ fadeOutDuration: SPLASH_FADE_MS }));
  const hideSoon = () => setTimeout(hide, SPLASH_AFTER_LOAD_MS);
  // A page that has already loaded fires no further load event, so waiting for one would leave
  // only the late timer.
  if (document.readyState === "complete") hideSoon();
  else window.addEventListener("load", hideSoon, { once: true });
  // Runs whether or not the page has loaded. With a load 1000 ms from here the splash is hidden at
  // 1450 ms and this call comes second; with a load at 2800 ms this one comes first, at 3000.
  setTimeout(hide, SPLASH_AT_LATEST_MS);
}

async function showKeyboardAccessoryBar() {
  const { Keyboard } = await import("@capacitor/keyboard");
  await Keyboard.setAccessoryBarVisible({ isVisible: true });
}

async function handleBackButton() {
  const { App } = await import("@capacitor/app");
  await App.addListener("backButton", ({ canGoBack }) => (canGoBack ? history.back() : App.exitApp()));
}

async function schedulePush() {
  const { initPushNotifications } = await import("@/core/push/pushNotifications");
  setTimeout(initPushNotifications, PUSH_DELAY_MS);
}

/**
 * Each step is awaited before the next begins, so one that never settles would hold back all
 * behind it.
 */
const STEPS = [
  styleStatusBar,
  scheduleSplashHiding,
  showKeyboardAccessoryBar,
  handleBackButton,
  schedulePush,
  async () => (await import("./deepLinks")).initDeepLinks(),
  async () => (await import("./shareIntake")).initShareIntake(),
  () => initNetworkWatch((online) => emitAppEvent("zumi:network", { online })),
];

/** The phone's start-up. The entry point runs it once, and only on a phone. */
export async function initNativeShell() {
  for (const step of STEPS) await attempt(step);
}
