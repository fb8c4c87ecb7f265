const SIGN_OF_LIFE_MS = 60_000;
/** After that, work that is still going on counts as hanging. */
const LONGEST_MS = 3_600_000;

/**
 * Has long work `show` each minute that its runner lives. Once that has died, `private.has_died` tells so after three
 * minutes, and another takes the work up.
 */
export async function whileSeen(show: () => PromiseLike<unknown>, run: () => Promise<void>) {
  const begun = Date.now();
  async function showOnce() {
    if (Date.now() - begun > LONGEST_MS) return clearInterval(timer);
    await show().then(undefined, (error) => console.warn("A sign of life was lost:", error));
  }
  const timer = setInterval(showOnce, SIGN_OF_LIFE_MS);
  try {
    await showOnce();
    await run();
  } finally {
    clearInterval(timer);
  }
}
