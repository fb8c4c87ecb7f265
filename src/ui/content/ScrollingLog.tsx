import { clsx } from "clsx";
import { type ReactNode, useEffect, useRef } from "react";

interface ScrollingLogProps {
  label?: string;
  /** The end comes into view whenever this changes. */
  revision: string | number;
  className?: string;
  children: ReactNode;
}

/** The scrolling column of a short conversation, which keeps its newest line in view. */
export function ScrollingLog({ label, revision, className, children }: ScrollingLogProps) {
  const log = useRef<HTMLDivElement>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the revision stands for the children
  useEffect(() => {
    const column = log.current;
    if (!column) return;
    // Reports at once, and again when a keyboard or a neighbour takes room.
    const observer = new ResizeObserver(() => column.scrollTo({ top: column.scrollHeight }));
    observer.observe(column);
    return () => observer.disconnect();
  }, [revision]);

  return (
    <div
      ref={log}
      role="log"
      aria-label={label}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: a long chat must scroll by keyboard too
      tabIndex={0}
      className={clsx(
        "flex min-h-0 grow flex-col overflow-y-auto overscroll-contain -outline-offset-2 *:shrink-0",
        className,
      )}
    >
      {children}
    </div>
  );
}
