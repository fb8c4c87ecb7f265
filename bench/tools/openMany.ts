/** Opens one after the other, and closes all at once: a client waits a good while for its socket to close. */
export async function openMany<T extends AsyncDisposable>(count: number, open: () => Promise<T>) {
  const all: T[] = [];
  while (all.length < count) all.push(await open());
  const close = () => Promise.all(all.map((each) => each[Symbol.asyncDispose]()));
  return Object.assign(all, { [Symbol.asyncDispose]: async () => void (await close()) });
}
