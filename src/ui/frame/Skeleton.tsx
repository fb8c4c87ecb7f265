import { clsx } from "clsx";

/** A placeholder in the shape that `className` gives it; a line of text by default. */
export function Skeleton({ className }: { className?: string }) {
  return (
    <div
      aria-hidden
      data-skeleton
      className={clsx("weak:h-4 animate-pulse weak:rounded-md bg-fill-strong", className)}
    />
  );
}
