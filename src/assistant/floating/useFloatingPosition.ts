import { useEffect, useState } from "react";
import * as z from "zod/mini";
import { useBottomNavHidden } from "@/core/shell/bottomNav";
import { deviceStore } from "@/platform/deviceStore";
import { useDrag } from "@/ui/actions/useDrag";
import { clampFloatingButton, isAtRest, restingPosition, type ShellRect, shellRect } from "./geometry";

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
    // The shell gives way to a toast, and the header's padding to the offline banner.
    const observer = new ResizeObserver(measure);
    for (const part of document.querySelectorAll(".app-shell, .app-shell > header")) {
      observer.observe(part, { box: "border-box" });
    }
    window.addEventListener("resize", measure);
    // Only the document's own scrolling moves the shell, as when a phone makes room for its keyboard.
    window.addEventListener("scroll", measure);
    return () => {
      cancelAnimationFrame(frame);
      observer.disconnect();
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
  const { dragged, justDragged, handlers } = useDrag({
    threshold: DRAG_THRESHOLD,
    clickGuardMs: CLICK_GUARD_MS,
    onDrop(position) {
      setChosen(position);
      deviceStore.setJson(KEY, position);
    },
  });
  if (!shell) return null;

  const position = clampFloatingButton(dragged ?? chosen ?? restingPosition(shell), shell);
  return {
    isAtRest: isAtRest(position, shell),
    style: { left: shell.left + position.x, top: shell.top + position.y },
    justDragged,
    handlers: handlers(position, (target) => clampFloatingButton(target, shell)),
  };
}
