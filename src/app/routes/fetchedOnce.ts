/** Fetches on its first call. The promise is marked once fulfilled, so that `use` reads it without suspending. */
export function fetchedOnce<T>(load: () => Promise<T>): () => Promise<T> {
  let fetching: Promise<T> | undefined;
  return () => {
    fetching ??= load().then((value) => {
      if (fetching) Object.assign(fetching, { status: "fulfilled", value });
      return value;
    });
    return fetching;
  };
}
