import { type ReactNode, useCallback, useState } from "react";
import { Button } from "../actions/Button";
import { useKitTexts } from "../KitTextsContext";
import { watchSight } from "../watchSight";

interface GrowingListProps<Item> {
  items: Item[];
  /** How many are drawn at first, and how many more each time. */
  step?: number;
  /** Draws more by a button instead: for a list with something below it, which would otherwise move away. */
  byPress?: boolean;
  /** Stands below the last item, once that is drawn. */
  end?: ReactNode;
  /** Gets the items to draw, from the first. */
  children(shown: Item[]): ReactNode;
}

/**
 * Draws the first of a long list at once, and more as the reader comes near. All of fifty cards would hold up a phone
 * for a second.
 */
export function GrowingList<Item>({ items, step = 6, byPress, end, children }: GrowingListProps<Item>) {
  const [{ count, among }, setDrawn] = useState({ count: step, among: items.length });
  // An item that new ones have pushed down stays, with whatever was typed into it. A search that ends brings hundreds.
  const added = Math.min(step, Math.max(0, items.length - among));
  if (items.length !== among) setDrawn({ count: count + added, among: items.length });

  const { loadMore } = useKitTexts();
  const grow = useCallback(() => setDrawn((drawn) => ({ ...drawn, count: count + step })), [count, step]);

  // Renewed by every step, and so watches afresh: an observer reports a change, and the end may still be near.
  const watch = useCallback(
    (reach: HTMLElement | null) => watchSight(reach, (inSight) => inSight && grow()),
    [grow],
  );

  return (
    <>
      {children(items.slice(0, count))}
      {count >= items.length ? (
        end
      ) : byPress ? (
        <Button variant="outline" onClick={grow}>
          {loadMore}
        </Button>
      ) : (
        <div className="relative">
          <div ref={watch} className="pointer-events-none absolute bottom-0 h-250 w-px" />
        </div>
      )}
    </>
  );
}
