import { useState } from "react";

/**
 * How often `open` has become true. As a dialog's `key` it gives fresh state at every opening, while
 * the closing dialog keeps its content until it has faded.
 */
export function useOpeningCount(open: boolean): number {
  const [seen, setSeen] = useState({ open, count: open ? 1 : 0 });
  if (seen.open === open) return seen.count;
  const count = open ? seen.count + 1 : seen.count;
  setSeen({ open, count });
  return count;
}
