import { type ReactNode, useSyncExternalStore } from "react";
import { isWideWindowWithMouse, pinnedShellMode } from "@/core/shell/shellMode";

/** Only the window counts here, unlike in `detectShellMode`, which also asks what device this is. */
function isDesktopShell(): boolean {
  const pinned = pinnedShellMode();
  return pinned ? pinned === "desktop" : isWideWindowWithMouse();
}

function onResize(listener: () => void) {
  window.addEventListener("resize", listener);
  return () => window.removeEventListener("resize", listener);
}

/** Draws again when a resize crosses between the shells. Its children stay mounted: a call may be running. */
export function ShellResizeWatcher({ children }: { children: ReactNode }) {
  useSyncExternalStore(onResize, isDesktopShell);
  return children;
}
