import { useCallback } from "react";
import type { EntryPoint } from "./api";
import { dispatchIntent } from "./dispatchIntent";

/** The dispatcher, bound to the place where a screen's texts are typed. A blank text costs no call. */
export function useIntentRouter(entryPoint: EntryPoint) {
  const route = useCallback(
    async (text: string, sessionId: string | null = null) =>
      text.trim() ? dispatchIntent(text, entryPoint, sessionId) : null,
    [entryPoint],
  );
  return { route, entryPoint };
}
