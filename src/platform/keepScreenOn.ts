/**
 * A phone that nobody touches locks itself after half a minute, and an iPhone then hears its user no more. Returns the way to
 * let it. A browser without such locks is left as it is.
 */
export function keepScreenOn(): () => void {
  const over = new AbortController();
  let isAsked = false;

  async function ask() {
    if (isAsked || document.hidden) return;
    isAsked = true;
    try {
      const lock = await navigator.wakeLock.request("screen");
      // The browser takes it back whenever the page is hidden.
      lock.addEventListener("release", () => {
        isAsked = false;
      });
      if (over.signal.aborted) await lock.release();
      over.signal.addEventListener("abort", () => void lock.release());
    } catch {
      isAsked = false;
    }
  }

  document.addEventListener("visibilitychange", ask, { signal: over.signal });
  // Safari may grant it only in a tap.
  document.addEventListener("click", ask, { signal: over.signal });
  void ask();
  return () => over.abort();
}
