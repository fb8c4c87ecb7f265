const GAP = 8;
const SHELF = "[data-toast-shelf]";
const PANEL = "[role=dialog], [role=alertdialog], [data-panel]";

/** The app, or what is open over it. Each thing that opens is appended to the document. */
function topLayer(): Element {
  const layers = [...document.body.children];
  return layers.findLast((layer) => layer.matches(PANEL) || layer.querySelector(SHELF)) ?? document.body;
}

/** The upper edge of an open panel, or 0. */
function panelTop(layer: Element): number {
  const panel = layer.matches(PANEL) ? layer : layer.querySelector(PANEL);
  return panel?.getBoundingClientRect().top ?? 0;
}

/**
 * Keeps the toasts where they cover no control and move none under the thumb: above an open panel, or else on the
 * screen's `ToastShelf`. A screen without one ends above them as a whole. Gives the function that stops it.
 */
export function placeToasts(toaster: HTMLElement): () => void {
  const root = document.documentElement.style;
  let shelf: HTMLElement | null = null;
  let frame = 0;

  function place() {
    const front = toaster.querySelector<HTMLElement>("[data-sonner-toaster]");
    const height = Number.parseFloat(front?.style.getPropertyValue("--front-toast-height") ?? "") || 0;
    const room = height && height + 2 * GAP;
    // What it follows may slide in, or give way to another page.
    frame = room && requestAnimationFrame(place);

    const layer = topLayer();
    const top = panelTop(layer);
    const fitsAbove = top > room + Number.parseFloat(getComputedStyle(toaster).paddingTop);
    const next = room && !fitsAbove ? layer.querySelector<HTMLElement>(SHELF) : null;
    if (next !== shelf) shelf?.style.removeProperty("height");
    shelf = next;
    if (shelf) shelf.style.height = `${room}px`;

    const foot = fitsAbove ? top : (shelf?.getBoundingClientRect().bottom ?? innerHeight);
    root.setProperty("--toast-foot", `${innerHeight - foot}px`);
    root.setProperty("--toast-room", fitsAbove || shelf ? "0px" : `${room}px`);
  }

  const observer = new MutationObserver(() => frame || place());
  observer.observe(toaster, { subtree: true, childList: true, attributeFilter: ["style"] });
  return () => {
    observer.disconnect();
    cancelAnimationFrame(frame);
  };
}
