import { type ReactNode, useLayoutEffect, useRef } from "react";

interface MessageScrollerProps {
  label: string;
  /** Changes when a message has been added, which scrolls to the end. */
  newest: string | number | undefined;
  children: ReactNode;
}

/**
 * A reversed column scrolls from its end, so the browser itself keeps the newest row in view while
 * a reply grows or the keyboard opens.
 */
export function MessageScroller({ label, newest, children }: MessageScrollerProps) {
  const scroller = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (newest) scroller.current?.scrollTo({ top: 0 });
  }, [newest]);

  return (
    <div
      ref={scroller}
      role="log"
      aria-label={label}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the history must scroll by keyboard too
      tabIndex={0}
      className="relative flex min-h-0 flex-1 flex-col-reverse overflow-y-auto overflow-x-hidden overscroll-contain -outline-offset-2"
    >
      {children}
    </div>
  );
}
