import { clsx } from "clsx";
import { ArrowDown } from "lucide-react";
import { type ReactNode, useEffect, useEffectEvent, useRef } from "react";

/** Fonts and the opening animation can still change the layout shortly after the box appears. */
const SETTLE_DELAYS_MS = [100, 500];

interface ReadingBoxProps {
  label: string;
  /** Stands under the text until it has been read. */
  hint: string;
  /** How far from the end still counts as the end. */
  slackPx: number;
  read: boolean;
  onRead: () => void;
  children: ReactNode;
}

/** A scrolling text that reports when its end has been seen; one that fits counts as seen at once. */
export function ReadingBox({ label, hint, slackPx, read, onRead, children }: ReadingBoxProps) {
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
    <div className="flex flex-col gap-2">
      <section
        ref={boxRef}
        aria-label={label}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: the end must be reachable by keyboard too
        tabIndex={0}
        className="max-h-[50dvh] overflow-y-auto rounded-control border bg-canvas -outline-offset-2 sm:max-h-[55dvh]"
      >
        <div className="px-4 pt-4 pb-6">{children}</div>
      </section>
      {/* It keeps its room, so that what follows does not move as the text's end is reached. */}
      <p
        className={clsx(
          "mx-auto flex w-fit items-center gap-1.5 rounded-full bg-accent px-3 py-1.5 font-medium text-white text-xs",
          read && "invisible",
        )}
      >
        <ArrowDown aria-hidden className="size-3.5 shrink-0 motion-safe:animate-bounce" />
        {hint}
      </p>
    </div>
  );
}
