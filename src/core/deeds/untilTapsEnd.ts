const REST_MS = 1000;
/** Taps of one finger that stays where it is. */
const SPOT_PX = 40;

/** Waits for a second without a further tap on the same spot, or on the Enter key. */
export function untilTapsEnd(): Promise<void> {
  return new Promise((resolve) => {
    const listening = new AbortController();
    const options = { capture: true, signal: listening.signal };
    let spot: { clientX: number; clientY: number } | undefined;
    const end = () => {
      listening.abort();
      resolve();
    };
    let timer = setTimeout(end, REST_MS);
    function wait() {
      clearTimeout(timer);
      timer = setTimeout(end, REST_MS);
    }
    const onTap = (tap: PointerEvent) => {
      spot ??= tap;
      if (Math.hypot(tap.clientX - spot.clientX, tap.clientY - spot.clientY) < SPOT_PX) wait();
    };
    window.addEventListener("pointerdown", onTap, options);
    window.addEventListener("keydown", ({ key }) => key === "Enter" && wait(), options);
  });
}
