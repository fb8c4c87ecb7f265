import { useEffect, useState } from "react";

/** After this long, whoever types has come to an end and a search may run. */
export const TYPING_PAUSE_MS = 300;

/** The value, once it has stayed the same for `delayMs`. */
export function useDebouncedValue<Value>(value: Value, delayMs: number): Value {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), delayMs);
    return () => clearTimeout(timer);
  }, [value, delayMs]);
  return settled;
}
