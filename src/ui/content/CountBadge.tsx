/*
 * Shows a count in a small pill and shortens it once it exceeds a limit.
 */
import { clsx } from "clsx";

interface CountBadgeProps {
  count: number;
  max?: number;
  className?: string;
}

/** The number of unread things; nothing at zero. */
export function CountBadge({ count, max = 99, className }: CountBadgeProps) {
  // Negative counts draw nothing either.
  if (count <= 0) return null;
  return (
    <span
      className={clsx(
        "inline-flex h-4.5 min-w-4.5 shrink-0 items-center justify-center rounded-full weak:bg-danger px-1 font-semibold text-2xs text-white tabular-nums",
        className,
      )}
    >
      {count > max ? `${max}+` : count}
    </span>
  );
}
