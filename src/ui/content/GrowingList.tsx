import { type ReactNode, useCallback, useState } from "react";

interface GrowingListProps<Item> {
  items: Item[];
  /** How many are drawn at first, and how many more each time. */
  step?: number;
  /** Stands below the last item, once that is drawn. */
  end?: ReactNode;
  /** Gets the items to draw, from the first. */
  children(shown: Item[]): ReactNode;
}

/**
 * Draws the first of a long list at once, and more as the reader comes near. All of fifty cards would hold up a phone
 * for a second.
 */
export function GrowingList<Item>({ items, step = 6, end, children }: GrowingListProps<Item>) {
  const [count, setCount] = useState(step);
  // Renewed by every step, and so watches afresh: an observer reports a change, and the end may still be near.
  const watch = useCallback(
    (reach: HTMLElement | null) => {
      if (!reach) return;
      const observer = new IntersectionObserver(([entry]) => {
        if (entry?.isIntersecting) setCount(count + step);
      });
      observer.observe(reach);
      return () => observer.disconnect();
    },
    [count, step],
  );

  return (
    <>
      {children(items.slice(0, count))}
      {count < items.length ? (
        <div className="relative">
          <div ref={watch} className="pointer-events-none absolute bottom-0 h-250 w-px" />
        </div>
      ) : (
        end
      )}
    </>
  );
}
