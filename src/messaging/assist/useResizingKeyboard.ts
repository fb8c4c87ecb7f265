import { useEffect } from "react";

/** Has a phone's keyboard shrink the page, as a composer at its foot needs. Elsewhere it lies over the page. */
export function useResizingKeyboard(): void {
  useEffect(() => {
    const viewport = document.querySelector<HTMLMetaElement>("meta[name=viewport]");
    if (!viewport) return;
    const usual = viewport.content;
    viewport.content = `${usual}, interactive-widget=resizes-content`;
    return () => {
      viewport.content = usual;
    };
  }, []);
}
