import { isWideWindowWithMouse, pinnedShellMode } from "@/core/shell/shellMode";

/** Only the window counts here, unlike in `detectShellMode`, which also asks what device this is. */
export function isDesktopShell(): boolean {
  const pinned = pinnedShellMode();
  return pinned ? pinned === "desktop" : isWideWindowWithMouse();
}
