import { observable } from "@/core/async/observable";
import { useObservable } from "@/core/async/useObservable";
import { withTimeout } from "@/core/async/withTimeout";
import { watchSession } from "@/core/auth/session";
import { preloadRoute } from "../routes/routeCode";

/** A spinner for less than this would only flash, and drawing it would hold up the page. */
const SPINNER_AFTER_MS = 300;

const codeArrived = observable(false);

export const useFirstCodeArrived = () => useObservable(codeArrived);

/** Asks for the first page's code and the session together. Ends when they are there, or a spinner is due. */
export function prepareFirstDraw(): Promise<unknown> {
  const code = preloadRoute(location.pathname).then(() => codeArrived.set(true));
  const session = new Promise(watchSession);
  return withTimeout(Promise.all([code, session]), SPINNER_AFTER_MS, null);
}
