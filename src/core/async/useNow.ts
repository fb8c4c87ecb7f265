import { useEffect, useState } from "react";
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
