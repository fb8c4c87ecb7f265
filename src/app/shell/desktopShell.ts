import { deviceStore } from "@/platform/deviceStore";

const DESKTOP_MIN_WIDTH = 1280;

/** The address pins the shell, else an override set by hand on the device; else it takes width and a mouse. */
export function isDesktopShell(): boolean {
  const pins = [
    new URLSearchParams(window.location.search).get("shell"),
    deviceStore.get("zumi_shell_override"),
  ];
  const pinned = pins.find((pin) => pin === "desktop" || pin === "mobile");
  if (pinned) return pinned === "desktop";
  return window.innerWidth >= DESKTOP_MIN_WIDTH && window.matchMedia("(pointer: fine)").matches;
}
