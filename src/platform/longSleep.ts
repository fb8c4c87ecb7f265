const LOOK_MS = 1000;
/** A hidden page may only look once a minute. */
const LONG_MS = 120_000;

/**
 * Calls back as the device wakes after minutes of sleep, or the browser goes on with a page that it had frozen. Whoever
 * opens it then no longer thinks of what was under way. Returns the way to stop.
 */
export function onLongSleep(callback: () => void): () => void {
  let lookedAt = Date.now();
  const timer = setInterval(() => {
    const isLong = Date.now() - lookedAt > LONG_MS;
    lookedAt = Date.now();
    if (isLong) callback();
  }, LOOK_MS);
  return () => clearInterval(timer);
}
