import { clsx } from "clsx";
import { ArrowDown } from "lucide-react";
import { type ReactNode, useEffect, useEffectEvent, useRef } from "react";

/** Fonts and the opening animation can still change the layout shortly after the box appears. */
const SETTLE_DELAYS_MS = [100, 500];

interface ReadingBoxProps {
  label: string;
  /** Floats over the lower edge until the text has been read. */
  hint: string;
  /** How far from the end still counts as the end. */
  slackPx: number;
  read: boolean;
  onRead: () => void;
  /** Gives the box its greatest height. */
  className?: string;
  children: ReactNode;
}

/** A scrolling text that reports when its end has been seen; one that fits counts as seen at once. */
export function ReadingBox({ label, hint, slackPx, read, onRead, className, children }: ReadingBoxProps) {
  const boxRef = useRef<HTMLElement>(null);
  const reportRead = useEffectEvent(onRead);

  useEffect(() => {
    const box = boxRef.current;
    if (!box || read) return;
    const check = () => {
      const laidOut = box.clientHeight > 0;
      if (laidOut && box.scrollTop + box.clientHeight >= box.scrollHeight - slackPx) reportRead();
    };
    const sizes = new ResizeObserver(check);
    for (const element of [box, ...box.children]) sizes.observe(element);
    const timers = SETTLE_DELAYS_MS.map((delay) => setTimeout(check, delay));
    box.addEventListener("scroll", check);
    box.addEventListener("touchend", check);
    check();
    return () => {
      sizes.disconnect();
      timers.forEach(clearTimeout);
      box.removeEventListener("scroll", check);
      box.removeEventListener("touchend", check);
    };
  }, [read, slackPx]);

  return (
    <div className="relative">
      <section
        ref={boxRef}
        aria-label={label}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: the end must be reachable by keyboard too
        tabIndex={0}
        className={clsx("overflow-y-auto rounded-control border bg-canvas -outline-offset-2", className)}
      >
        <div className="px-4 pt-4 pb-6">{children}</div>
      </section>
      {!read && (
        <p className="pointer-events-none absolute inset-x-2 bottom-2 mx-auto flex w-fit items-center gap-1.5 rounded-full bg-accent px-3 py-1.5 font-medium text-white text-xs shadow-float motion-safe:animate-bounce">
          <ArrowDown aria-hidden className="size-3.5 shrink-0" />
          {hint}
        </p>
      )}
    </div>
  );
}
