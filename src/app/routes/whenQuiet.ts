import { queryClient } from "@/core/backend/queryClient";

const LOOK_EVERY_MS = 500;

/** Does something once the open page has all its data. Returns the operation that calls it off. */
export function whenQuiet(task: () => unknown): () => void {
  // Quiet twice in a row, because one read often starts the next.
  let wasQuiet = false;
  const timer = setInterval(() => {
    const isQuiet = navigator.onLine && queryClient.isFetching() === 0;
    if (wasQuiet && isQuiet) {
      clearInterval(timer);
      task();
    }
    wasQuiet = isQuiet;
  }, LOOK_EVERY_MS);
  return () => clearInterval(timer);
}
