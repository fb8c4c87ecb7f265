const median = (times: number[]) => times.toSorted((a, b) => a - b)[times.length >> 1] ?? Number.NaN;

async function time(task: () => PromiseLike<unknown>) {
  const start = performance.now();
  await task();
  return performance.now() - start;
}

/**
 * The median milliseconds of two tasks, after as many rounds again to warm up. They take turns, so that
 * whatever else the machine does weighs on both.
 */
export async function compare(
  first: () => PromiseLike<unknown>,
  second: () => PromiseLike<unknown>,
  rounds: number,
) {
  const times: [number, number][] = [];
  while (times.length < 2 * rounds) times.push([await time(first), await time(second)]);
  const warm = times.slice(rounds);
  return [median(warm.map((pair) => pair[0])), median(warm.map((pair) => pair[1]))] as const;
}
