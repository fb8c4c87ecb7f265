import { useNow } from "@/core/async/useNow";
import { formatHhMmSs } from "@/core/format/durations";

function useTimeLeft(endsAt: string) {
  const now = useNow();
  const left = Math.max(Date.parse(endsAt) - now, 0);
  const seconds = Math.floor(left / 1000);
  return {
    isOver: left === 0,
    days: Math.floor(seconds / 86_400),
    hours: Math.floor(seconds / 3600) % 24,
    clock: formatHhMmSs(seconds % 86_400),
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
