import { deviceStore } from "@/platform/deviceStore";
import { isNative } from "@/platform/native/bridge";

export const PERMISSIONS_PATH = "/welcome-permissions";

const PERMISSIONS_KEY = "zumi.permission.onboarded.v1";
const BATTERY_KEY = "zumi.battery.opt.onboarded.v1";

/** Remembered here too, or a full device store would hold the user on the permissions page for ever. */
let finished = false;

export function isOnboarded(): boolean {
  return finished || deviceStore.get(PERMISSIONS_KEY) === "1";
}

export function markPermissionOnboarded() {
  finished = true;
  deviceStore.set(PERMISSIONS_KEY, "1");
}

export function markBatteryOnboarded() {
  deviceStore.set(BATTERY_KEY, "1");
}

/** A phone's first start asks for permissions before any page except the sign-in hand-off. */
export function isPermissionsPageDue(path: string): boolean {
  if (path.startsWith(PERMISSIONS_PATH) || path.startsWith("/auth")) return false;
  return isNative() && deviceStore.isReadable() && !isOnboarded();
}
