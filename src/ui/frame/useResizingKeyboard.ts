import { useEffect } from "react";

const RESIZES = ", interactive-widget=resizes-content";
let users = 0;

function count(change: 1 | -1) {
  users += change;
  const viewport = document.querySelector<HTMLMetaElement>("meta[name=viewport]");
  if (viewport) viewport.content = viewport.content.replace(RESIZES, "") + (users > 0 ? RESIZES : "");
}

/** In a low window more of the page scrolls, and so does the field for which the keyboard has opened. */
function keepFieldInSight() {
  const field = document.activeElement;
  if (field?.matches("input, textarea")) field.scrollIntoView({ block: "nearest" });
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
