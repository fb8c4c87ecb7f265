import { clsx } from "clsx";
import { Skeleton } from "@/ui/frame/Skeleton";

interface QuonFigureProps {
  figure: string;
  /** The state of the read behind the figure: a balance that is not known never shows as zero. */
  source?: { isLoading: boolean; error: unknown };
  className?: string;
}

/** A balance in large type, followed by its unit. */
export function QuonFigure({ figure, source, className }: QuonFigureProps) {
  return (
    <div className={clsx("wrap-anywhere tabular-nums", className)}>
      {source?.isLoading ? (
        <Skeleton className="h-lh w-36 rounded-control" />
      ) : (
        <>
          {source?.error ? "—" : figure} <span className="font-medium text-base tracking-normal">Quon</span>
        </>
      )}
    </div>
  );
}
