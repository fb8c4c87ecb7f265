import { useSyncExternalStore } from "react";
import { useLocation } from "react-router";

const listeners = new Set<() => void>();
let isWatched = false;

/** A browser tells of a step back, but not every one tells of a step forward. */
function watchAddress() {
  isWatched = true;
  const tell = () => {
    for (const listener of [...listeners]) listener();
  };
  for (const step of ["pushState", "replaceState"] as const) {
    const native = history[step];
    history[step] = (...entry) => {
      native.apply(history, entry);
      tell();
    };
  }
  window.addEventListener("popstate", tell);
}

function subscribe(listener: () => void) {
  if (!isWatched) watchAddress();
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/**
 * Whether the user is on the way to another page. The router keeps this one until the next can be drawn, which takes a
 * while on a bad line: what others see or hear must end before that.
 */
export function useIsLeaving(): boolean {
  const address = useSyncExternalStore(subscribe, () => location.pathname);
  return address !== useLocation().pathname;
}
