export const median = (values: number[]) =>
  values.toSorted((a, b) => a - b)[values.length >> 1] ?? Number.NaN;

/** Does something once, and gives the milliseconds that count. */
type Sample = () => Promise<number>;

export function timed(task: () => PromiseLike<unknown>): Sample {
  return async () => {
    const start = performance.now();
    await task();
    return performance.now() - start;
  };
}

/**
 * The medians of two samples, after as many rounds again to warm up. They take turns, so that
 * whatever else the machine does weighs on both.
 */
export async function compare(first: Sample, second: Sample, rounds: number) {
  const times: [number, number][] = [];
  while (times.length < 2 * rounds) times.push([await first(), await second()]);
  const warm = times.slice(rounds);
  return [median(warm.map((pair) => pair[0])), median(warm.map((pair) => pair[1]))] as const;
}
