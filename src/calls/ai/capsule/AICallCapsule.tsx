import { Phone } from "lucide-react";
import { type PointerEvent, useEffect, useRef, useState } from "react";
import {
  AI_CALL_CAPSULE_MIN_HEIGHT,
  AI_CALL_CAPSULE_WIDTH,
  clampAICallCapsulePosition,
  type Position,
  rememberPosition,
  restorePosition,
} from "./position";

const AI_CALL_CAPSULE_DRAG_THRESHOLD = 4;
/** Letting go of a drag also makes a click. */
const IGNORE_CLICKS_MS = 400;

interface Press {
  pointerId: number;
  pointer: Position;
  capsule: Position;
  draggedTo?: Position;
}

interface AICallCapsuleProps {
  durationLabel: string;
  ariaLabel: string;
  onOpen: () => void;
}

/** Stands for a minimised AI call. It can be dragged anywhere, and stays where it was left. */
export function AICallCapsule({ durationLabel, ariaLabel, onOpen }: AICallCapsuleProps) {
  const [position, setPosition] = useState(restorePosition);
  const press = useRef<Press>(null);
  const ignoreClicksUntil = useRef(0);

  useEffect(() => {
    const keepInside = () => setPosition(clampAICallCapsulePosition);
    window.addEventListener("resize", keepInside);
    return () => window.removeEventListener("resize", keepInside);
  }, []);

  function grab(event: PointerEvent) {
    event.preventDefault();
    event.currentTarget.setPointerCapture(event.pointerId);
    press.current = {
      pointerId: event.pointerId,
      pointer: { x: event.clientX, y: event.clientY },
      capsule: position,
    };
  }

  function move({ pointerId, clientX, clientY }: PointerEvent) {
    const held = press.current;
    if (held?.pointerId !== pointerId) return;
    const [right, down] = [clientX - held.pointer.x, clientY - held.pointer.y];
    if (!held.draggedTo && Math.hypot(right, down) <= AI_CALL_CAPSULE_DRAG_THRESHOLD) return;
    held.draggedTo = clampAICallCapsulePosition({ x: held.capsule.x + right, y: held.capsule.y + down });
    setPosition(held.draggedTo);
  }

  function letGo({ pointerId }: PointerEvent) {
    const held = press.current;
    if (held?.pointerId !== pointerId) return;
    press.current = null;
    if (!held.draggedTo) return;
    ignoreClicksUntil.current = Date.now() + IGNORE_CLICKS_MS;
    rememberPosition(held.draggedTo);
  }

  return (
    <button
      type="button"
      aria-label={ariaLabel}
      title={ariaLabel}
      onPointerDown={grab}
      onPointerMove={move}
      onPointerUp={letGo}
      onPointerCancel={letGo}
      onClick={() => Date.now() >= ignoreClicksUntil.current && onOpen()}
      className="fixed z-call flex animate-pop-in touch-none select-none flex-col items-center justify-center gap-0.5 rounded-card bg-success text-white shadow-float"
      style={{
        left: position.x,
        top: position.y,
        width: AI_CALL_CAPSULE_WIDTH,
        minHeight: AI_CALL_CAPSULE_MIN_HEIGHT,
      }}
    >
      <span aria-hidden className="flex items-start">
        <Phone className="size-5 fill-current" />
        <span className="-mt-1 -ml-1.5 font-bold text-2xs">AI</span>
      </span>
      <span className="max-w-full truncate px-1 font-semibold text-2xs tabular-nums">{durationLabel}</span>
    </button>
  );
}
