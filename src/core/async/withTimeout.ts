/** The work's result, or `fallback` once `ms` have passed. The work itself is not stopped. */
export function withTimeout<T, F>(work: PromiseLike<T>, ms: number, fallback: F): Promise<T | F> {
  let timer: ReturnType<typeof setTimeout>;
  const timeout = new Promise<F>((resolve) => {
    timer = setTimeout(resolve, ms, fallback);
  });
  return Promise.race([work, timeout]).finally(() => clearTimeout(timer));
}
