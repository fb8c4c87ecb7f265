import { ChevronDown } from "lucide-react";
import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from "react";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { CountBadge } from "@/ui/content/CountBadge";
import { texts } from "./texts";

/** A reader who is closer than this to the end follows the conversation. */
const NEAR_END_PX = 160;

interface MessageScrollerProps {
  label: string;
  messages: readonly { id: string }[];
  /** The reader's own message always comes into view. Another's does not take them from what they read. */
  endsWithOwn: boolean;
  /** Whether what comes now is out of the reader's sight. */
  onReadsBack?: (readsBack: boolean) => void;
  children: ReactNode;
}

/**
 * A reversed column scrolls from its end, so the browser itself keeps the newest row in view while
 * a reply grows or the keyboard opens.
 */
export function MessageScroller({
  label,
  messages,
  endsWithOwn,
  onReadsBack,
  children,
}: MessageScrollerProps) {
  const t = useText();
  const scroller = useRef<HTMLDivElement>(null);
  const lastRow = useRef<Element | null>(null);
  /** The messages that were there when the reader scrolled back; null at the end. */
  const [seen, setSeen] = useState<ReadonlySet<string> | null>(null);
  // Older ones may have been read since, but stand before them.
  const news = seen ? messages.length - 1 - messages.findLastIndex(({ id }) => seen.has(id)) : 0;
  const newest = messages.at(-1)?.id;
  const follows = seen === null || (news > 0 && endsWithOwn);

  const readsBack = seen !== null;
  useEffect(() => onReadsBack?.(readsBack), [readsBack, onReadsBack]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new message is followed
  useLayoutEffect(() => {
    const before = lastRow.current;
    const last = scroller.current?.firstElementChild?.lastElementChild ?? null;
    lastRow.current = last;
    if (follows) scroller.current?.scrollTo({ top: 0 });
    // Other browsers than Safari keep what is being read in place themselves.
    else if (news > 0 && before?.isConnected && last && !CSS.supports("overflow-anchor", "auto"))
      scroller.current?.scrollBy(
        0,
        before.getBoundingClientRect().bottom - last.getBoundingClientRect().bottom,
      );
  }, [newest, follows]);

  return (
    <div className="relative flex min-h-0 flex-1 flex-col">
      <div
        ref={scroller}
        role="log"
        aria-label={label}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: the history must scroll by keyboard too
        tabIndex={0}
        onScroll={({ currentTarget }) => {
          // Counted from the end, so it is negative further up.
          const isAway = currentTarget.scrollTop < -NEAR_END_PX;
          setSeen((before) => (isAway ? (before ?? new Set(messages.map(({ id }) => id))) : null));
        }}
        className="relative flex min-h-0 flex-1 flex-col-reverse overflow-y-auto overflow-x-hidden overscroll-contain -outline-offset-2"
      >
        {children}
      </div>
      {readsBack && (
        <IconButton
          label={t(texts.toNewest(news))}
          icon={ChevronDown}
          variant="secondary"
          className="absolute right-3 bottom-3 animate-pop-in border bg-raised! shadow-float"
          onClick={() => scroller.current?.scrollTo({ top: 0, behavior: "smooth" })}
        >
          <CountBadge count={news} className="-top-1.5 -right-0.5 absolute bg-accent" />
        </IconButton>
      )}
    </div>
  );
}
