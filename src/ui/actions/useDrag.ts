import { type PointerEvent, useRef, useState } from "react";

export interface Position {
  x: number;
  y: number;
}

interface DragOptions {
  /** A press that stays within so many pixels is a tap. */
  threshold: number;
  /** Letting go of a drag also makes a click, which `justDragged` tells from a tap for this long. */
  clickGuardMs: number;
  onDrop: (position: Position) => void;
  /** A drag that the system cancels ends where it had got to, instead of going back. */
  dropsOnCancel?: boolean;
}

/** Drags a floating button. `dragged` is where it is being held, and null at rest. */
export function useDrag({ threshold, clickGuardMs, onDrop, dropsOnCancel }: DragOptions) {
  const [dragged, setDragged] = useState<Position | null>(null);
  const press = useRef<{ pointerId: number; at: Position; from: Position; to?: Position }>(null);
  const droppedAt = useRef(Number.NEGATIVE_INFINITY);

  function letGo({ pointerId }: PointerEvent, drops = true) {
    const held = press.current;
    if (held?.pointerId !== pointerId) return;
    press.current = null;
    setDragged(null);
    if (!held.to || !drops) return;
    droppedAt.current = performance.now();
    onDrop(held.to);
  }

  return {
    dragged,
    justDragged: () => performance.now() - droppedAt.current < clickGuardMs,
    /** For an element that stands at `from`, and may go wherever `clamp` lets it. */
    handlers: (from: Position, clamp: (position: Position) => Position) => ({
      onPointerDown(event: PointerEvent) {
        if (event.button !== 0 || !event.isPrimary) return;
        event.currentTarget.setPointerCapture(event.pointerId);
        press.current = { pointerId: event.pointerId, at: { x: event.clientX, y: event.clientY }, from };
      },
      onPointerMove({ pointerId, clientX, clientY }: PointerEvent) {
        const held = press.current;
        if (held?.pointerId !== pointerId) return;
        const [right, down] = [clientX - held.at.x, clientY - held.at.y];
        if (!held.to && Math.hypot(right, down) <= threshold) return;
        held.to = clamp({ x: held.from.x + right, y: held.from.y + down });
        setDragged(held.to);
      },
      onPointerUp: (event: PointerEvent) => letGo(event),
      onPointerCancel: (event: PointerEvent) => letGo(event, dropsOnCancel === true),
    }),
  };
}
