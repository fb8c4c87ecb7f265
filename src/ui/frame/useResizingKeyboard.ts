import { useEffect } from "react";

const RESIZES = ", interactive-widget=resizes-content";
let users = 0;

function count(change: 1 | -1) {
  users += change;
  const viewport = document.querySelector<HTMLMetaElement>("meta[name=viewport]");
  if (viewport) viewport.content = viewport.content.replace(RESIZES, "") + (users > 0 ? RESIZES : "");
}

/** Has a phone's keyboard shrink the page, as a composer or a button at its foot needs. Elsewhere it lies over the page. */
export function useResizingKeyboard(wanted = true): void {
  useEffect(() => {
    if (!wanted) return;
    count(1);
    return () => count(-1);
  }, [wanted]);
}
