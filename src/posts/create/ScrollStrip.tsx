import { clsx } from "clsx";
import { ChevronRight } from "lucide-react";
import { type ComponentProps, useEffect, useEffectEvent, useRef, useState } from "react";

const SLACK_PX = 8;

interface ScrollStripProps extends Omit<ComponentProps<"div">, "onScroll"> {
  /** The colour behind the strip, as the start of a gradient. */
  fadeClassName: string;
}

/** A row that scrolls sideways, and says so while there is more to its right. */
export function ScrollStrip({ fadeClassName, className, ...props }: ScrollStripProps) {
  const strip = useRef<HTMLDivElement>(null);
  const [hasMore, setHasMore] = useState(false);

  function measure() {
    const { scrollLeft = 0, clientWidth = 0, scrollWidth = 0 } = strip.current ?? {};
    setHasMore(scrollLeft + clientWidth < scrollWidth - SLACK_PX);
  }
  const measureAtFirst = useEffectEvent(measure);
  useEffect(() => measureAtFirst(), []);

  return (
    <div className="relative shrink-0">
      <div
        ref={strip}
        onScroll={measure}
        className={clsx("scrollbar-none flex overflow-x-auto motion-safe:scroll-smooth", className)}
        {...props}
      />
      {hasMore && (
        <span
          aria-hidden
          className={clsx(
            "pointer-events-none absolute top-0 right-0 bottom-px flex w-12 items-center justify-end bg-linear-to-l from-40% pr-1",
            fadeClassName,
          )}
        >
          <ChevronRight className="size-4 text-muted motion-safe:animate-pulse" />
        </span>
      )}
    </div>
  );
}
