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
 * screen's `ToastShelf`. A screen without one ends above them as a whole. Neither gives way where there is nothing to
 * press. Gives the function that stops it.
 */
export function placeToasts(toaster: HTMLElement): () => void {
  const screen = document.documentElement;
  /** The shelf or screen that gives way. It goes on so, since what has moved out of the way would else come back. */
  let yielding: HTMLElement | null = null;
  let frame = 0;

  const hasControls = (layer: Element, top: number, bottom: number) =>
    [...layer.querySelectorAll("button, a, input, textarea")].some((control) => {
      const box = control.getBoundingClientRect();
      return box.height > 0 && box.top < bottom && box.bottom > top && !toaster.contains(control);
    });

  /** Whichever way it grows, one of its edges stays. */
  function footOn(next: HTMLElement, room: number) {
    if (next === screen) return innerHeight;
    const { top, bottom } = next.getBoundingClientRect();
    return next.dataset.toastShelf === "top" ? top + room : bottom;
  }

  const giveRoom = (place: HTMLElement | null, room: string) =>
    place?.style.setProperty(place === screen ? "--toast-room" : "height", room);

  function place() {
    const front = toaster.querySelector<HTMLElement>("[data-sonner-toaster]");
    const height = Number.parseFloat(front?.style.getPropertyValue("--front-toast-height") ?? "") || 0;
    const room = height && height + 2 * GAP;
    // What it follows may slide in, or give way to another page.
    frame = room && requestAnimationFrame(place);

    const layer = topLayer();
    const panel = panelTop(layer);
    const fitsAbove = panel > room + Number.parseFloat(getComputedStyle(toaster).paddingTop);
    const next = room && !fitsAbove ? (layer.querySelector<HTMLElement>(SHELF) ?? screen) : null;
    const foot = next ? footOn(next, room) : fitsAbove ? panel : innerHeight;

    if (next !== yielding) {
      giveRoom(yielding, "");
      yielding = next && hasControls(layer, foot - room, foot) ? next : null;
    }
    giveRoom(yielding, `${room}px`);
    screen.style.setProperty("--toast-foot", `${innerHeight - foot}px`);
  }

  const observer = new MutationObserver(() => frame || place());
  observer.observe(toaster, { subtree: true, childList: true, attributeFilter: ["style"] });
  return () => {
    observer.disconnect();
    cancelAnimationFrame(frame);
  };
}
