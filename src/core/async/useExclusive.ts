import { useRef, useState } from "react";

/** `const [busy, run] = useExclusive()`: `run(action)` does nothing while an earlier action is under way. */
export function useExclusive(): [busy: boolean, run: (action: () => Promise<unknown>) => Promise<void>] {
  const [busy, setBusy] = useState(false);
  // Two presses can come before the next render.
  const running = useRef(false);

  async function run(action: () => Promise<unknown>) {
    if (running.current) return;
    running.current = true;
    setBusy(true);
    try {
      await action();
    } finally {
      running.current = false;
      setBusy(false);
    }
  }
  return [busy, run];
}
