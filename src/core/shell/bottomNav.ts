import { useLayoutEffect, useSyncExternalStore } from "react";
import { observable } from "../async/observable";
import { useNavVisibility } from "../navigation/NavVisibilityProvider";

const hideRequests = observable(0);

/**
 * Gives a screen the full height of the phone, unless its user wants the bar always. Requests add up: it returns when all
 * have ended.
 */
export function useHideBottomNav(enabled = true): void {
  useLayoutEffect(() => {
    if (!enabled) return;
    hideRequests.set(hideRequests.get() + 1);
    return () => hideRequests.set(hideRequests.get() - 1);
  }, [enabled]);
}

export function useBottomNavHidden(): boolean {
  const { alwaysVisible } = useNavVisibility();
  return useSyncExternalStore(hideRequests.subscribe, () => hideRequests.get() > 0) && !alwaysVisible;
}
