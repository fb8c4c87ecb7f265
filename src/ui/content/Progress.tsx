/*
 * Draws a horizontal bar filled in proportion to a value, and reports the same clamped value to
 * screen readers.
 */
import { clsx } from "clsx";

const tones = { accent: "bg-brand", success: "bg-success", warning: "bg-warning", danger: "bg-danger" };

interface ProgressProps {
  label: string;
  value: number;
  max?: number;
  tone?: keyof typeof tones;
  className?: string;
}

export function Progress({ label, value, max = 100, tone = "accent", className }: ProgressProps) {
  // Keeps the bar within its track: with a `max` of 100, 130 becomes 100 and -5 becomes 0.
  const reached = Math.min(Math.max(value, 0), max);
  return (
    <div
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={max}
      aria-valuenow={reached}
      className={clsx("weak:h-1.5 weak:w-full overflow-hidden rounded-full bg-fill-strong", className)}
    >
      <div
        className={clsx("h-full rounded-full transition-[width] duration-300 ease-glide", tones[tone])}
        style={{ width: `${max > 0 ? (reached / max) * 100 : 0}%` }}
      />
    </div>
  );
}
