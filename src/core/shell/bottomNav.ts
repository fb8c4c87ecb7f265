import { useLayoutEffect, useSyncExternalStore } from "react";
import { observable } from "../async/observable";

const hideRequests = observable(0);

/** Gives a screen the full height of the phone. Requests add up: the bar returns when all have ended. */
export function useHideBottomNav(enabled = true): void {
  useLayoutEffect(() => {
    if (!enabled) return;
    hideRequests.set(hideRequests.get() + 1);
    return () => hideRequests.set(hideRequests.get() - 1);
  }, [enabled]);
}

export function useBottomNavHidden(): boolean {
  return useSyncExternalStore(hideRequests.subscribe, () => hideRequests.get() > 0);
}
