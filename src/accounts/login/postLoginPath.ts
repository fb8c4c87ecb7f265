import { isInAppPath } from "@/core/navigation/inAppPath";
import { sessionStore } from "@/platform/deviceStore";

/** Written by a screen that sends a visitor away to sign in. */
const KEY = "postLoginRedirect";

export function readPostLoginPath(): string | null {
  const path = sessionStore.get(KEY);
  return isInAppPath(path) ? path : null;
}

export function forgetPostLoginPath(): void {
  sessionStore.remove(KEY);
}
