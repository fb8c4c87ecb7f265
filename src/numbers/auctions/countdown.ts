import { useEffect, useState } from "react";

const pad2 = (value: number) => String(value).padStart(2, "0");

function useTimeLeft(endsAt: string) {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, []);

  const left = Math.max(Date.parse(endsAt) - now, 0);
  const seconds = Math.floor(left / 1000);
  const hours = Math.floor(seconds / 3600) % 24;
  return {
    isOver: left === 0,
    days: Math.floor(seconds / 86_400),
    hours,
    clock: [hours, Math.floor(seconds / 60) % 60, seconds % 60].map(pad2).join(":"),
  };
}

/** "2d 3h", and on the last day "03:00:59". */
export function useAuctionCountdown(endsAt: string): string {
  const { days, hours, clock } = useTimeLeft(endsAt);
  return days > 0 ? `${days}d ${hours}h` : clock;
}

/** "2d 03:00:59"; null once the time is up. */
export function useAuctionEndClock(endsAt: string): string | null {
  const { isOver, days, clock } = useTimeLeft(endsAt);
  if (isOver) return null;
  return days > 0 ? `${days}d ${clock}` : clock;
}
