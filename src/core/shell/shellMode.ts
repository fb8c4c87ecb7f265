import { deviceStore } from "@/platform/deviceStore";
import { isNative } from "@/platform/native/bridge";
import { observable } from "../async/observable";
import { useObservable } from "../async/useObservable";

type ShellMode = "desktop" | "mobile";

// A media query, because reading the window's width makes the browser lay out the page first.
const WIDE_WITH_MOUSE = "(min-width: 1280px) and (pointer: fine)";
const PHONE_BROWSER = /Mobile|Android|iPhone|iPod|webOS|BlackBerry|IEMobile|Opera Mini/i;

/** The address pins the shell, else an override set by hand on the device. */
export function pinnedShellMode(): ShellMode | undefined {
  const pins = [
    new URLSearchParams(window.location.search).get("shell"),
    deviceStore.get("zumi_shell_override"),
  ];
  return pins.find((pin) => pin === "desktop" || pin === "mobile");
}

export function isWideWindowWithMouse(): boolean {
  return Boolean(window.matchMedia?.(WIDE_WITH_MOUSE).matches);
}

export function detectShellMode(): ShellMode {
  if (typeof window === "undefined") return "mobile";
  const pinned = pinnedShellMode();
  if (pinned) return pinned;
  if (isNative() || PHONE_BROWSER.test(navigator.userAgent)) return "mobile";
  return isWideWindowWithMouse() ? "desktop" : "mobile";
}

// One value for all holders: a page must agree with its shell after a link has dropped the pin.
const mode = observable(detectShellMode());
globalThis.window?.addEventListener("resize", () => mode.set(detectShellMode()));

export const currentShellMode = mode.get;

/** Decided when the app opens, and again on every resize. */
export function useShellMode(): ShellMode {
  return useObservable(mode);
}
