import { observable } from "../async/observable";
import { useObservable } from "../async/useObservable";

/** A hidden tab paints nothing, and must still hear a call. */
const PAINT_AT_LATEST_MS = 500;

const shown = observable(false);

/** Ends once the first page is on the screen. Whatever that page does not need waits for it. */
export const firstScreenShown = new Promise<void>((resolve) => shown.subscribe(resolve));

export const useFirstScreenShown = () => useObservable(shown);

export function noteFirstScreenDrawn() {
  const markShown = () => shown.set(true);
  requestAnimationFrame(() => setTimeout(markShown));
  setTimeout(markShown, PAINT_AT_LATEST_MS);
}
