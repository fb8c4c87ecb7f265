const WRITE_INTERVAL_MS = 120;

/**
 * Stores a growing text: at once the first time, then at most every 120 ms. Writes never overlap, so
 * the final text is always the last to land.
 */
export function createPacedWriter(write: (text: string) => Promise<void>) {
  let newest = "";
  let written = "";
  let lastStart = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let queue = Promise.resolve();

  function flush(): Promise<void> {
    queue = queue.then(() => {
      timer = undefined;
      if (newest === written) return;
      written = newest;
      lastStart = Date.now();
      return write(written);
    });
    return queue;
  }

  return {
    update(text: string): void {
      newest = text;
      timer ??= setTimeout(flush, Math.max(0, lastStart + WRITE_INTERVAL_MS - Date.now()));
    },
    /** Writes even an unchanged text, since a timed write may have been lost. */
    finish(text: string): Promise<void> {
      clearTimeout(timer);
      newest = written = text;
      return queue.then(() => write(text));
    },
  };
}
