import { type PointerEvent, useEffect, useRef, useState } from "react";
import * as z from "zod/mini";
import { useBottomNavHidden } from "@/core/shell/bottomNav";
import { deviceStore } from "@/platform/deviceStore";
import { clampFloatingButton, defaultPosition, type Position, type ShellRect, shellRect } from "./geometry";

const KEY = "floating_ai_btn_pos_v16";
const DRAG_THRESHOLD = 3;
const CLICK_GUARD_MS = 450;

const readStored = () => deviceStore.getJson(KEY, z.object({ x: z.number(), y: z.number() }));

function useShellRect() {
  const [shell, setShell] = useState<ShellRect>();
  const navHidden = useBottomNavHidden();

  // biome-ignore lint/correctness/useExhaustiveDependencies: the navigation is part of what is measured
  useEffect(() => {
    const measure = () => setShell(shellRect());
    measure();
    const frame = requestAnimationFrame(measure);
    window.addEventListener("resize", measure);
    // Only the document's own scrolling moves the shell, as when a phone makes room for its keyboard.
    window.addEventListener("scroll", measure);
    return () => {
      cancelAnimationFrame(frame);
      window.removeEventListener("resize", measure);
      window.removeEventListener("scroll", measure);
    };
  }, [navHidden]);

  return shell;
}

/** Where the call button stands, and the handlers that drag it. Null until the shell has been measured. */
export function useFloatingPosition() {
  const shell = useShellRect();
  const [chosen, setChosen] = useState(readStored);
  const [dragged, setDragged] = useState<Position | null>(null);
  const press = useRef<{ pointerId: number; at: Position; from: Position } | null>(null);
  const dragEndedAt = useRef(Number.NEGATIVE_INFINITY);
  if (!shell) return null;

  const position = clampFloatingButton(dragged ?? chosen ?? defaultPosition(shell), shell);

  /** Null while the press is still a tap. */
  const dragTarget = (event: PointerEvent) => {
    if (press.current?.pointerId !== event.pointerId) return null;
    const { at, from } = press.current;
    const [dx, dy] = [event.clientX - at.x, event.clientY - at.y];
    if (!dragged && Math.hypot(dx, dy) <= DRAG_THRESHOLD) return null;
    return clampFloatingButton({ x: from.x + dx, y: from.y + dy }, shell);
  };

  function release() {
    press.current = null;
    setDragged(null);
  }

  return {
    style: { left: shell.left + position.x, top: shell.top + position.y },
    /** The click that ends a drag is no tap. */
    justDragged: () => performance.now() - dragEndedAt.current < CLICK_GUARD_MS,
    handlers: {
      onPointerDown(event: PointerEvent) {
        if (event.button !== 0 || !event.isPrimary) return;
        event.currentTarget.setPointerCapture(event.pointerId);
        press.current = {
          pointerId: event.pointerId,
          at: { x: event.clientX, y: event.clientY },
          from: position,
        };
      },
      onPointerMove(event: PointerEvent) {
        const target = dragTarget(event);
        if (target) setDragged(target);
      },
      onPointerUp(event: PointerEvent) {
        const target = dragTarget(event);
        release();
        if (!target) return;
        dragEndedAt.current = performance.now();
        setChosen(target);
        deviceStore.setJson(KEY, target);
      },
      onPointerCancel: release,
    },
  };
}
