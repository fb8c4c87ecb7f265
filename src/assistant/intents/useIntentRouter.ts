import { useCallback } from "react";
import type { EntryPoint, Place } from "./api";
import { dispatchIntent } from "./dispatchIntent";

/** The dispatcher, bound to the place where a screen's texts are typed. A blank text costs no call. */
export function useIntentRouter(entryPoint: EntryPoint) {
  const route = useCallback(
    async (text: string, place?: Place) => (text.trim() ? dispatchIntent(text, entryPoint, place) : null),
    [entryPoint],
  );
  return { route, entryPoint };
}
