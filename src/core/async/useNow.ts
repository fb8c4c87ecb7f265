import { useEffect, useState, useSyncExternalStore } from "react";
import { serverNow } from "./serverClock";

/** The present by the server's clock, in epoch milliseconds, which draws its component anew every second. */
export function useNow(): number {
  const [now, setNow] = useState(serverNow);
  useEffect(() => {
    const timer = setInterval(() => setNow(serverNow()), 1000);
    return () => clearInterval(timer);
  }, []);
  return now;
}

function everySecond(onTick: () => void) {
  const timer = setInterval(onTick, 1000);
  return () => clearInterval(timer);
}

/** Whether the moment has passed by the server's clock. Draws its component anew only then. Without one, it never does. */
export const useHasPassed = (moment: string | null | undefined) =>
  useSyncExternalStore(everySecond, () => serverNow() >= Date.parse(moment ?? ""));
