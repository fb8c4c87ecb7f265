import { clsx } from "clsx";
import { useKitTexts } from "../KitTextsContext";
import { Skeleton } from "./Skeleton";
import { Spinner } from "./Spinner";

const ROWS = [0, 1, 2, 3];

interface LoadingStateProps {
  /** Only where the user waits for more than the page's content, such as a payment. */
  label?: string;
  className?: string;
}

/**
 * A page that shows nothing yet has a spinner in its middle, as has a dialog. A part of one that is there already has the
 * shape of rows.
 */
export function LoadingState({ label, className }: LoadingStateProps) {
  const texts = useKitTexts();
  return (
    <div
      role="status"
      aria-label={label ?? texts.loading}
      data-loading={!label || undefined}
      className={clsx("flex flex-1 flex-col", className)}
    >
      <div
        aria-hidden
        className="in-part:hidden flex flex-1 flex-col items-center justify-center gap-3 weak:py-16"
      >
        <Spinner />
        {label && <p className="text-muted text-sm">{label}</p>}
      </div>
      {!label && (
        <div aria-hidden className="in-part:block hidden">
          {ROWS.map((row) => (
            <div key={row} className="flex items-center gap-3 px-4 py-3">
              <Skeleton className="size-11 shrink-0 rounded-full" />
              <div className="flex-1 space-y-2">
                <Skeleton className={clsx("h-3.5", row % 2 ? "w-1/4" : "w-2/5")} />
                <Skeleton className={clsx("h-3", row % 3 ? "w-3/5" : "w-4/5")} />
              </div>
            </div>
          ))}
        </div>
      )}
    </div>
  );
}
