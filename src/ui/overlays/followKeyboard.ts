/**
 * Some phones lay their keyboard over the page, and so over its lower edge. `--keyboard` is the height that it covers,
 * by which sheets and toasts rise.
 */
export function followKeyboard(): (() => void) | undefined {
  const { visualViewport } = window;
  if (!visualViewport) return;
  const follow = () => {
    // A page that is zoomed shows less of itself too.
    if (visualViewport.scale > 1) return;
    const covered = innerHeight - visualViewport.height - visualViewport.offsetTop;
    document.documentElement.style.setProperty("--keyboard", `${Math.max(0, covered)}px`);
  };
  visualViewport.addEventListener("resize", follow);
  visualViewport.addEventListener("scroll", follow);
  return () => {
    visualViewport.removeEventListener("resize", follow);
    visualViewport.removeEventListener("scroll", follow);
  };
}
