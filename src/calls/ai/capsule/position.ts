/*
 * Keeps the capsule's position on the device and inside the window. A stored position is clamped
 * again when restored, since the window may have shrunk meanwhile.
 */
import * as z from "zod/mini";
import { deviceStore } from "@/platform/deviceStore";
import type { Position } from "@/ui/actions/useDrag";

export const AI_CALL_CAPSULE_WIDTH = 60;
export const AI_CALL_CAPSULE_MIN_HEIGHT = 56;
const AI_CALL_CAPSULE_POSITION_KEY = "ai_call_capsule_pos_v1";
const MARGIN = 4;
const DEFAULT_RIGHT_MARGIN = 8;

/** The capsule's top left corner in the window. */
const positionSchema = z.object({ x: z.number(), y: z.number() });

/**
 * In a window 400 wide the room is 340: x = 390 becomes 336 and x = -20 becomes 4. The outer max
 * wins when the room is too small, so the left or top edge stays in view.
 */
const within = (value: number, room: number) => Math.max(MARGIN, Math.min(value, room - MARGIN));

export function clampAICallCapsulePosition({ x, y }: Position): Position {
  return {
    x: within(x, window.innerWidth - AI_CALL_CAPSULE_WIDTH),
    y: within(y, window.innerHeight - AI_CALL_CAPSULE_MIN_HEIGHT),
  };
}

function defaultAICallCapsulePosition(): Position {
  return {
    x: window.innerWidth - AI_CALL_CAPSULE_WIDTH - DEFAULT_RIGHT_MARGIN,
    y: (window.innerHeight - AI_CALL_CAPSULE_MIN_HEIGHT) / 2,
  };
}

export function restorePosition(): Position {
  return clampAICallCapsulePosition(
    deviceStore.getJson(AI_CALL_CAPSULE_POSITION_KEY, positionSchema) ?? defaultAICallCapsulePosition(),
  );
}

export function rememberPosition(position: Position): void {
  deviceStore.setJson(AI_CALL_CAPSULE_POSITION_KEY, position);
}
