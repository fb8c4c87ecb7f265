const THINNEST_PERCENT = 4;

/** A share with its name, its figure and a bar that is full at `max`. */
export function ShareBar({ label, percent, max = 38 }: { label: string; percent: number; max?: number }) {
  const width = Math.min(100, Math.max(THINNEST_PERCENT, (percent / max) * 100));
  return (
    <>
      <p className="mb-2 flex justify-between gap-3 text-sm">
        {label}
        <span className="font-semibold tabular-nums">{percent}%</span>
      </p>
      <div className="h-1.5 rounded-full bg-fill-strong">
        <div className="h-full rounded-full bg-brand transition-[width]" style={{ width: `${width}%` }} />
      </div>
    </>
  );
}
