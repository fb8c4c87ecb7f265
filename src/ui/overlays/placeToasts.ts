const GAP = 8;
const SHELF = "[data-toast-shelf]";
const PANEL = "[role=dialog], [role=alertdialog], [data-panel]";
const CONTROLS = "button, a, input, textarea, select";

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

/** What scrolls around the control. A long text scrolls by itself as well. */
function scrollerOf(control: Element): Element {
  const scroller = control.parentElement ?? control;
  return scroller === control || /auto|scroll/.test(getComputedStyle(scroller).overflowY)
    ? scroller
    : scrollerOf(scroller);
}

/**
 * Keeps the toasts where they cover no control and move none under the thumb: above an open panel, or else on the
 * screen's `ToastShelf`. A screen without one ends above them as a whole. Neither gives way where there is nothing to
 * press. Where they would hide what the user is at, such as the last button of a form, they stand at the upper edge of
 * what scrolls. Gives the function that stops it.
 */
export function placeToasts(toaster: HTMLElement): () => void {
  const screen = document.documentElement;
  /** The shelf or screen that gives way. It goes on so, since what has moved out of the way would else come back. */
  let yielding: HTMLElement | null = null;
  let frame = 0;
  /** A place and not a control, which may be drawn anew while it works. */
  let pressed = { y: -1, scroller: document.body as Element, path: "" };

  const hasControls = (layer: Element, top: number, bottom: number) =>
    [...layer.querySelectorAll(CONTROLS)].some((control) => {
      const box = control.getBoundingClientRect();
      return box.height > 0 && box.top < bottom && box.bottom > top && !toaster.contains(control);
    });

  function notePress({ target, clientY }: PointerEvent) {
    if (target instanceof Element && !toaster.contains(target))
      pressed = { y: clientY, scroller: scrollerOf(target), path: location.pathname };
  }

  /** The control that has the focus, or else what was pressed last on this page. */
  function inUse() {
    const control = document.activeElement;
    if (control?.matches(CONTROLS) && !toaster.contains(control)) {
      const { top, bottom } = control.getBoundingClientRect();
      return { top, bottom, scroller: scrollerOf(control) };
    }
    const { y, scroller, path } = pressed;
    return path === location.pathname ? { top: y, bottom: y, scroller } : undefined;
  }

  /** The lower edge of toasts above what the user is at, if they would hide it above `foot` and there is room for both. */
  function footAboveUse(foot: number, room: number, safeTop: number) {
    const use = inUse();
    if (!use || use.bottom <= foot - room || use.top >= foot) return;
    const upper = Math.max(safeTop, use.scroller.getBoundingClientRect().top) + room;
    return upper <= use.top ? upper : undefined;
  }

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
    const safeTop = Number.parseFloat(getComputedStyle(toaster).paddingTop);
    const fitsAbove = panel > room + safeTop;
    const shelf = room && !fitsAbove ? (layer.querySelector<HTMLElement>(SHELF) ?? screen) : null;
    const usual = shelf ? footOn(shelf, room) : fitsAbove ? panel : innerHeight;
    const raised = shelf ? footAboveUse(usual, room, safeTop) : undefined;
    const next = raised === undefined ? shelf : null;
    const foot = raised ?? usual;

    if (next !== yielding) {
      giveRoom(yielding, "");
      yielding = next && hasControls(layer, foot - room, foot) ? next : null;
    }
    giveRoom(yielding, `${room}px`);
    screen.style.setProperty("--toast-foot", `${innerHeight - foot}px`);
  }

  const observer = new MutationObserver(() => frame || place());
  observer.observe(toaster, { subtree: true, childList: true, attributeFilter: ["style"] });
  addEventListener("pointerdown", notePress, true);
  // A toast may have come first.
  place();
  return () => {
    observer.disconnect();
    cancelAnimationFrame(frame);
    removeEventListener("pointerdown", notePress, true);
  };
}
