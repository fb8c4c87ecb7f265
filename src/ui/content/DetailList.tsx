/*
 * Lays out label and value pairs as a description list, one pair to a line.
 */
import { clsx } from "clsx";
import type { ComponentProps, ReactNode } from "react";

/** Named values, as on a receipt. */
export function DetailList({ className, ...props }: ComponentProps<"dl">) {
  return <dl className={clsx("flex flex-col weak:gap-2.5 weak:text-sm", className)} {...props} />;
}

/**
 * The label keeps its width up to three fifths of the line; the value may shrink and break
 * anywhere, so a long one wraps instead of overflowing.
 */
export function Detail({ label, children }: { label: ReactNode; children: ReactNode }) {
  return (
    <div className="flex items-baseline justify-between gap-4">
      <dt className="max-w-3/5 shrink-0 text-muted">{label}</dt>
      <dd className="wrap-anywhere min-w-0 text-right font-medium tabular-nums">{children}</dd>
    </div>
  );
}
