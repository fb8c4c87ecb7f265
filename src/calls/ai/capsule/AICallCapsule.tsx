/*
 * Draws the small button that brings a minimised call back, and lets the user drag it about the
 * window. While a drag runs, the position comes from useDrag; after the drop it comes from the
 * resting state, which is also stored for the next time. The drag and a window resize share one
 * clamp, so both keep to the same bounds.
 */
import { Phone } from "lucide-react";
import { useEffect, useState } from "react";
import { useDrag } from "@/ui/actions/useDrag";
import {
  AI_CALL_CAPSULE_MIN_HEIGHT,
  AI_CALL_CAPSULE_WIDTH,
  clampAICallCapsulePosition,
  rememberPosition,
  restorePosition,
} from "./position";

const AI_CALL_CAPSULE_DRAG_THRESHOLD = 4;
const IGNORE_CLICKS_MS = 400;

interface AICallCapsuleProps {
  durationLabel: string;
  ariaLabel: string;
  onOpen: () => void;
}

/** Stands for a minimised AI call. It can be dragged anywhere, and stays where it was left. */
export function AICallCapsule({ durationLabel, ariaLabel, onOpen }: AICallCapsuleProps) {
  // Passed uncalled, so that React reads the stored position only for the first render.
  const [resting, setResting] = useState(restorePosition);
  // A click that follows a drag is swallowed through justDragged(), so letting go does not open
  // the call.
  const drag = useDrag({
    threshold: AI_CALL_CAPSULE_DRAG_THRESHOLD,
    clickGuardMs: IGNORE_CLICKS_MS,
    dropsOnCancel: true,
    onDrop(dropped) {
      setResting(dropped);
      rememberPosition(dropped);
    },
  });
  const position = drag.dragged ?? resting;

  useEffect(() => {
    // React hands the clamp the current position. The result is not stored, so the place the user
    // chose outlives a window that was small for a while.
    const keepInside = () => setResting(clampAICallCapsulePosition);
    window.addEventListener("resize", keepInside);
    return () => window.removeEventListener("resize", keepInside);
  }, []);

  return (
    <button
      type="button"
      aria-label={ariaLabel}
      title={ariaLabel}
      {...drag.handlers(position, clampAICallCapsulePosition)}
      // A press leaves the focus where the user is typing.
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => drag.justDragged() || onOpen()}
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
