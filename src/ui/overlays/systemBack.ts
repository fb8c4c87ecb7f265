/**
 * Lets the system's Back close the topmost dialog.
 *
 * Opening a dialog marks the page's history entry as covered and pushes a copy of it, so Back lands on the
 * covered entry, which the router is not told of. Closing a dialog leaves the history alone: going back is
 * asynchronous, and would undo a navigation made in the same press. The spare entry is stepped over instead.
 */

const closers: (() => void)[] = [];
/** What the traversal under way is for, if the app started it. */
let traversal: "toCloseDialog" | "toLeavePage" | null = null;
/** The router's number for the entry last shown; it tells Back from Forward. */
let shownIndex = 0;

const entryIndex = (): number => history.state?.idx ?? 0;
const markCovered = (covered: boolean) => history.replaceState({ ...history.state, covered }, "");

/** Back calls `close` until the returned function is called, unless a later dialog lies on top. */
export function closeOnBack(close: () => void): () => void {
  if (!history.state?.copy) {
    const copy = { ...history.state, copy: true };
    markCovered(true);
    history.pushState(copy, "");
    shownIndex = entryIndex();
  }
  closers.push(close);
  return () => void closers.splice(closers.indexOf(close), 1);
}

/** The app's own Back, which leaves the page whatever is open on it. */
export function leavePage(): void {
  traversal = "toLeavePage";
  history.back();
}

function onArrival(event: PopStateEvent) {
  const purpose = traversal;
  traversal = null;

  if (purpose === "toCloseDialog") {
    event.stopImmediatePropagation();
    closers.at(-1)?.();
  } else if (!history.state?.covered) {
    shownIndex = entryIndex();
  } else if (entryIndex() > shownIndex) {
    event.stopImmediatePropagation();
    history.forward();
  } else if (closers.length > 0 && purpose !== "toLeavePage") {
    event.stopImmediatePropagation();
    traversal = "toCloseDialog";
    history.forward();
  } else if (entryIndex() > 0) {
    event.stopImmediatePropagation();
    leavePage();
  } else {
    // There may be nothing before the app's first entry, which then has to serve as the page again.
    markCovered(false);
    history.back();
  }
}

/** Call before the router is drawn, so that this hears of a traversal first. */
export function watchSystemBack(): void {
  if (history.state?.covered) markCovered(false);
  shownIndex = entryIndex();
  window.addEventListener("popstate", onArrival);
}
