/**
 * Some phones lay their keyboard over the page, and so over its lower edge. `--keyboard` is the height that it covers,
 * by which sheets and toasts rise.
 */
export function followKeyboard(): (() => void) | undefined {
  const { visualViewport } = window;
  if (!visualViewport) return;
  const follow = ({ type }: Event) => {
    // A page that is zoomed shows less of itself too.
    if (visualViewport.scale > 1) return;
    const covered = Math.max(0, Math.round(innerHeight - visualViewport.height - visualViewport.offsetTop));
    document.documentElement.style.setProperty("--keyboard", `${covered}px`);
    // A sheet that rises becomes lower, and would hide the field for which the keyboard has opened. Whoever closes it
    // may have read on meanwhile.
    const field = document.activeElement;
    if (type === "resize" && covered > 0 && field?.matches("input, textarea"))
      field.scrollIntoView({ block: "nearest" });
  };
  visualViewport.addEventListener("resize", follow);
  visualViewport.addEventListener("scroll", follow);
  return () => {
    visualViewport.removeEventListener("resize", follow);
    visualViewport.removeEventListener("scroll", follow);
  };
}
