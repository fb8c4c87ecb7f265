import { useEffect, useEffectEvent } from "react";

/** The signal is aborted when the poll stops: look at it before applying a late answer. */
type PollTask = (signal: AbortSignal) => unknown;

interface PollOptions {
  /** Runs the first round at once instead of after one interval. */
  immediate?: boolean;
}

/** Runs the task every `intervalMs`, skipping a round while the last is under way. Returns its stop. */
export function startPoll(task: PollTask, intervalMs: number, { immediate }: PollOptions = {}): () => void {
  const stopped = new AbortController();
  let running = false;

  async function round() {
    if (running) return;
    running = true;
    try {
      await task(stopped.signal);
    } catch (error) {
      if (!stopped.signal.aborted) console.warn("[core/async] a round failed:", error);
    } finally {
      running = false;
    }
  }

  const timer = setInterval(round, intervalMs);
  if (immediate) void round();
  return () => {
    clearInterval(timer);
    stopped.abort();
  };
}

/** Polls while the component is mounted and `intervalMs` is not null. The task need not be memoised. */
export function usePoll(task: PollTask, intervalMs: number | null, { immediate }: PollOptions = {}): void {
  const run = useEffectEvent(task);
  useEffect(() => {
    if (intervalMs !== null) return startPoll((signal) => run(signal), intervalMs, { immediate });
  }, [intervalMs, immediate]);
}
