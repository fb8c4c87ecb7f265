import { type ReactNode, useSyncExternalStore } from "react";
import { isDesktopShell } from "./desktopShell";

function onResize(listener: () => void) {
  window.addEventListener("resize", listener);
  return () => window.removeEventListener("resize", listener);
}

/** Draws again when a resize crosses between the shells. Its children stay mounted: a call may be running. */
export function ShellResizeWatcher({ children }: { children: ReactNode }) {
  useSyncExternalStore(onResize, isDesktopShell);
  return children;
}
