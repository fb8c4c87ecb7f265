/*
 * Lets the user change a column's width by dragging its edge or with the left and right arrow
 * keys. The width itself belongs to the parent: both ways end in `resize`, which reports a whole
 * number within the bounds, and the parent hands it back as `current`.
 */
import { clsx } from "clsx";
import { useEffect, useState } from "react";

const KEY_STEPS: Record<string, number> = { ArrowLeft: -16, ArrowRight: 16 };
const DRAGGING_PAGE = ["cursor-col-resize", "select-none"];

interface ColumnResizeHandleProps {
  label: string;
  /** The column's width in pixels. */
  current: number;
  onResize: (width: number) => void;
  min?: number;
  max?: number;
  /** The edge of its positioned column that the handle lies on. */
  edge?: "left" | "right";
}

export function ColumnResizeHandle({
  label,
  current,
  onResize,
  min = 140,
  max = 480,
  edge = "right",
}: ColumnResizeHandleProps) {
  // Pointer position and width at the start of the drag. Each move is measured from there and not
  // from the last move, so rounding and clamping do not add up.
  const [drag, setDrag] = useState<{ x: number; width: number } | null>(null);

  function resize(from: number, movedRight: number) {
    // On a left edge, moving right narrows the column: from 200, a move of 30 gives 170, and one
    // of 80 gives 120, which the default minimum lifts to 140.
    const width = from + (edge === "right" ? movedRight : -movedRight);
    onResize(Math.round(Math.min(max, Math.max(min, width))));
  }

  // The cursor and the ban on selecting text must hold for the whole page, as the pointer leaves
  // the thin handle. The cleanup also runs if the handle unmounts in mid-drag.
  useEffect(() => {
    if (!drag) return;
    document.body.classList.add(...DRAGGING_PAGE);
    return () => document.body.classList.remove(...DRAGGING_PAGE);
  }, [drag]);

  return (
    <hr
      tabIndex={0}
      aria-label={label}
      aria-orientation="vertical"
      aria-valuenow={current}
      aria-valuemin={min}
      aria-valuemax={max}
      onPointerDown={(event) => {
        // Keeps the moves coming here when the pointer outruns the handle. Losing the capture, by
        // release or cancel, is what ends the drag.
        event.currentTarget.setPointerCapture(event.pointerId);
        setDrag({ x: event.clientX, width: current });
      }}
      onPointerMove={(event) => drag && resize(drag.width, event.clientX - drag.x)}
      onLostPointerCapture={() => setDrag(null)}
      onKeyDown={(event) => resize(current, KEY_STEPS[event.key] ?? 0)}
      className={clsx(
        "absolute top-0 z-sticky h-full w-2 cursor-col-resize touch-none border-transparent border-x-3 border-t-0 bg-clip-padding outline-none transition-colors hover:bg-accent focus-visible:bg-accent",
        edge === "right" ? "-right-1" : "-left-1",
        drag && "bg-accent",
      )}
    />
  );
}
