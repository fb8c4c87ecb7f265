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
    const covered = innerHeight - visualViewport.height - visualViewport.offsetTop;
    document.documentElement.style.setProperty("--keyboard", `${Math.max(0, covered)}px`);
    // A sheet that rises becomes lower, and would hide the field for which the keyboard has opened.
    const field = document.activeElement;
    if (type === "resize" && field?.matches("input, textarea")) field.scrollIntoView({ block: "nearest" });
  };
  visualViewport.addEventListener("resize", follow);
  visualViewport.addEventListener("scroll", follow);
  return () => {
    visualViewport.removeEventListener("resize", follow);
    visualViewport.removeEventListener("scroll", follow);
  };
}
