import { useNow } from "@/core/async/useNow";

const UNITS = [
  { letter: "D", seconds: 86_400, wrap: Number.POSITIVE_INFINITY },
  { letter: "H", seconds: 3600, wrap: 24 },
  { letter: "M", seconds: 60, wrap: 60 },
  { letter: "S", seconds: 1, wrap: 60 },
];

export function ContestCountdown({ endDate }: { endDate: string | null }) {
  const now = useNow();
  const left = (Date.parse(endDate ?? "") - now) / 1000;
  if (Number.isNaN(left)) return <p className="text-headline">--:--:--</p>;
  if (left <= 0) return <p className="text-headline">Ended</p>;
  return (
    <div role="timer" className="flex gap-2">
      {UNITS.map(({ letter, seconds, wrap }) => (
        <p key={letter} className="min-w-14 rounded-control bg-fill-strong px-2 py-1.5 text-center">
          <span className="block text-headline tabular-nums">{Math.floor(left / seconds) % wrap}</span>
          <span className="block text-2xs text-muted">{letter}</span>
        </p>
      ))}
    </div>
  );
}
