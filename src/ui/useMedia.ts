import { useCallback, useSyncExternalStore } from "react";

/** `low:` for what is drawn differently, and not only styled. */
export const LOW_WINDOW = "(height < 30rem)";

/** Whether a media query holds. It is asked only once the window crosses it, since reading sizes lays out the page. */
export function useMedia(query: string): boolean {
  const watch = useCallback(
    (listener: () => void) => {
      const list = matchMedia(query);
      list.addEventListener("change", listener);
      return () => list.removeEventListener("change", listener);
    },
    [query],
  );
  return useSyncExternalStore(watch, () => matchMedia(query).matches);
}
