import { clsx } from "clsx";
import { useKitTexts } from "../KitTextsContext";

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

/** Stands in for list rows while they load. */
export function SkeletonRows({ count = 5, className }: { count?: number; className?: string }) {
  const texts = useKitTexts();
  const rows = Array.from({ length: count }, (_, row) => row);
  return (
    <div role="status" aria-label={texts.loading} className={className}>
      {rows.map((row) => (
        <div key={row} className="flex items-center gap-3 px-4 py-3">
          <Skeleton className="size-11 shrink-0 rounded-full" />
          <div className="flex-1 space-y-2">
            <Skeleton className={clsx("h-3.5", row % 2 ? "w-1/4" : "w-2/5")} />
            <Skeleton className={clsx("h-3", row % 3 ? "w-3/5" : "w-4/5")} />
          </div>
        </div>
      ))}
    </div>
  );
}
