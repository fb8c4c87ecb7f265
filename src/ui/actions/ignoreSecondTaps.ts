/** From when the app heard the first to the beginning of the second. */
const SECOND_TAP_MS = 600;
/** Less than from one chip to the next, since some choose several as fast as they can. */
const SAME_PLACE_PX = 25;
const CONTROLS = "a, button, label, select";

/** What a finger would press there: how a control looks, or else the element. */
function thingAt(x: number, y: number) {
  const element = document.elementFromPoint(x, y);
  return element?.closest(CONTROLS)?.outerHTML ?? element;
}

const pressOf = ({ clientX: x, clientY: y, timeStamp: at, pointerType }: PointerEvent) => ({
  x,
  y,
  at,
  isTap: pointerType !== "mouse",
  thing: thingAt(x, y),
});

/**
 * Some people tap everything twice. Where the first tap has changed what is under their finger, the second is ignored: it
 * would take back what the first has done, or press whatever has appeared there. What looks the same, such as "Back" on the
 * page before, can be pressed as fast as one likes.
 */
export function ignoreSecondTaps() {
  let press = pressOf(new PointerEvent("pointerdown"));
  let first = press;
  let firstHeardAt = 0;

  function isSecondTap(clicks: number) {
    // Browsers count the clicks of a mouse, but not all taps. Whoever goes on clicking means it.
    const isQuick = (press.isTap || clicks > 1) && press.at < firstHeardAt + SECOND_TAP_MS;
    const isThere = Math.hypot(press.x - first.x, press.y - first.y) < SAME_PLACE_PX;
    return press !== first && isQuick && isThere && thingAt(first.x, first.y) !== first.thing;
  }

  function take(event: MouseEvent) {
    // Keys and screen readers click without a press.
    if (event.detail === 0) return;
    if (isSecondTap(event.detail)) {
      event.preventDefault();
      event.stopImmediatePropagation();
    } else if (event.type === "click") {
      first = press;
      // Not the event's own time: on a slow phone, whoever sees nothing happen taps again before the app has heard the first.
      firstHeardAt = performance.now();
    }
  }

  function begin(event: PointerEvent) {
    press = pressOf(event);
    // Menus open and close at once, before the click. Others who listen at the window wait for the last tap.
    if (isSecondTap(0)) event.stopPropagation();
  }

  addEventListener("pointerdown", begin, true);
  // This one moves the focus, and so opens or closes a phone's keyboard.
  addEventListener("mousedown", take, true);
  addEventListener("click", take, true);
}
