import { isInAppPath } from "@/core/navigation/inAppPath";
import { deviceStore } from "@/platform/deviceStore";

const KEY = "zumi_auth_return_to";

/** Keeps the current page as the place to come back to from a mailed link. */
export function rememberReturnPath(): void {
  deviceStore.set(KEY, location.pathname + location.search);
}

export function takeReturnPath(): string {
  const path = deviceStore.get(KEY);
  deviceStore.remove(KEY);
  return isInAppPath(path) ? path : "/home";
}
