import { useEffect, useState } from "react";

const SEEN_AFTER_MS = 500;
const STEPS = 5;

/**
 * Whether this has stood on the screen for long enough to be seen. A finger that comes earlier was on its way to what stood
 * there before, so nothing takes its press: the class `pointer-events-none` keeps it off. With `afterMs`, whether it has stood
 * there unchanged for so long.
 */
export function useSeen(shown: string, afterMs = SEEN_AFTER_MS): boolean {
  const [seen, setSeen] = useState<string | null>(null);
  useEffect(() => {
    // While a slow phone is busy it draws nothing, and hears a press only afterwards. So that time counts as one step.
    let steps = 0;
    const timer = setInterval(() => {
      steps += 1;
      if (steps < STEPS) return;
      clearInterval(timer);
      setSeen(shown);
    }, afterMs / STEPS);
    return () => clearInterval(timer);
  }, [shown, afterMs]);
  return seen === shown;
}
