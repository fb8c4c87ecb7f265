/**
 * Turns a burst of requests into one run of the task, `delayMs` after the first. Runs never overlap:
 * a request that comes during one earns another run after it. The task must not reject.
 */
export function coalesce(task: () => Promise<unknown>, delayMs: number) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let wanted = false;

  async function run() {
    wanted = false;
    await task();
    timer = wanted ? setTimeout(run, delayMs) : undefined;
  }

  return {
    request(): void {
      wanted = true;
      timer ??= setTimeout(run, delayMs);
    },
    cancel(): void {
      wanted = false;
      clearTimeout(timer);
      timer = undefined;
    },
  };
}
