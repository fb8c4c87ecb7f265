import { useEffect, useState } from "react";

const SEEN_AFTER_MS = 500;

/**
 * Whether this has stood on the screen for long enough to be seen. A finger that comes earlier was on its way to what stood
 * there before, so nothing takes its press: the class `pointer-events-none` keeps it off. With `afterMs`, whether it has stood
 * there unchanged for so long.
 */
export function useSeen(shown: string, afterMs = SEEN_AFTER_MS): boolean {
  const [seen, setSeen] = useState<string | null>(null);
  useEffect(() => {
    const timer = setTimeout(setSeen, afterMs, shown);
    return () => clearTimeout(timer);
  }, [shown, afterMs]);
  return seen === shown;
}
