import { queryClient } from "@/core/backend/queryClient";

const LOOK_EVERY_MS = 500;

/** Does something once the open page has all its data. Returns the operation that calls it off. */
export function whenQuiet(task: () => unknown): () => void {
  // Quiet twice in a row, because one read often starts the next.
  let wasQuiet = false;

  function look() {
    const isQuiet = navigator.onLine && queryClient.isFetching() === 0;
    if (wasQuiet && isQuiet) return task();
    wasQuiet = isQuiet;
    timer = setTimeout(look, LOOK_EVERY_MS);
  }

  // No interval: on a busy page its looks would follow each other at once.
  let timer = setTimeout(look, LOOK_EVERY_MS);
  return () => clearTimeout(timer);
}
