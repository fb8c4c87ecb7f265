import { useEffect } from "react";

const RESIZES = ", interactive-widget=resizes-content";
let users = 0;
const windowSize = () => ({ width: innerWidth, height: innerHeight });
let withoutKeyboard = { width: 0, height: 0 };

function count(change: 1 | -1) {
  users += change;
  const viewport = document.querySelector<HTMLMetaElement>("meta[name=viewport]");
  if (viewport) viewport.content = viewport.content.replace(RESIZES, "") + (users > 0 ? RESIZES : "");
  if (users === 1 && change === 1) withoutKeyboard = windowSize();
  if (users === 0) markKeyboard(false);
}

/** What then hides can't go by the height alone: a page at a high zoom is as low, and keeps its navigation. */
const markKeyboard = (isOpen: boolean) => document.documentElement.toggleAttribute("data-typing", isOpen);

/** In a low window more of the page scrolls, and so does the field for which the keyboard has opened. */
function keepFieldInSight() {
  const field = document.activeElement;
  const writes = field?.matches("input, textarea") ?? false;
  const { width, height } = withoutKeyboard;
  const isLower = innerWidth === width && innerHeight < height;
  if (!isLower) withoutKeyboard = windowSize();
  markKeyboard(writes && isLower);
  // Whoever closes the keyboard may have read on meanwhile.
  if (writes && (isLower || innerWidth !== width)) field?.scrollIntoView({ block: "nearest" });
}

/** Has a phone's keyboard shrink the page, as a composer or a button at its foot needs. Elsewhere it lies over the page. */
export function useResizingKeyboard(wanted = true): void {
  useEffect(() => {
    if (!wanted) return;
    count(1);
    window.addEventListener("resize", keepFieldInSight);
    return () => {
      count(-1);
      window.removeEventListener("resize", keepFieldInSight);
    };
  }, [wanted]);
}
