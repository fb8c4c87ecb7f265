import { useEffect, useState, useSyncExternalStore } from "react";
import { serverNow } from "./serverClock";

function everySecond(onTick: () => void) {
  const timer = setInterval(onTick, 1000);
  return () => clearInterval(timer);
}

/** The present by the server's clock, in epoch milliseconds, which draws its component anew every second. */
export function useNow(): number {
  const [now, setNow] = useState(serverNow);
  useEffect(() => everySecond(() => setNow(serverNow())), []);
  return now;
}

/** Whether the moment has passed by the server's clock. Draws its component anew only then. Without one, it never does. */
export const useHasPassed = (moment: string | null | undefined) =>
  useSyncExternalStore(everySecond, () => serverNow() >= Date.parse(moment ?? ""));
