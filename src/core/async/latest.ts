/**
 * The latest answer wins. `begin()` starts an attempt and returns its test: true until a later attempt
 * begins or `cancel()` is called. Ask it after every `await`.
 */
export function createLatest() {
  let newest = 0;
  return {
    begin(): () => boolean {
      const attempt = ++newest;
      return () => attempt === newest;
    },
    cancel(): void {
      newest++;
    },
  };
}
