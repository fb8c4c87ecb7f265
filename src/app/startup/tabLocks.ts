/**
 * Keeps named locks in the memory of one tab, with the call shapes of navigator.locks.request. A
 * request waits until its mode fits the present holders, enters itself among them and runs its
 * work in a race against a promise that a thief rejects. Each change of holders goes through hold,
 * which wakes all who wait, whatever the name, to look again.
 */
interface Holder {
  mode: LockMode;
  lose(reason: Error): void;
}

/** Like those of a browser, but known to this tab alone. */
export function createTabLocks() {
  const held = new Map<string, Holder[]>();
  const waiting = new Set<() => void>();
  const holdersOf = (name: string) => held.get(name) ?? [];

  function hold(name: string, holders: Holder[]) {
    held.set(name, holders);
    for (const look of waiting) look();
    waiting.clear();
  }

  const change = (signal?: AbortSignal) =>
    new Promise<void>((resolve, reject) => {
      waiting.add(resolve);
      signal?.addEventListener("abort", () => reject(signal.reason));
    });

  async function request<Result>(
    name: string,
    { mode = "exclusive", ifAvailable, steal, signal }: LockOptions,
    work: (lock: Lock | null) => Result,
  ) {
    // No holders means free for either mode. Otherwise only shared joins shared; a single
    // exclusive holder keeps everybody out.
    const isFree = () => holdersOf(name).every((holder) => mode === "shared" && holder.mode === mode);
    if (steal) for (const { lose } of holdersOf(name)) lose(new DOMException("Stolen", "AbortError"));
    else if (ifAvailable && !isFree()) return work(null);
    else while (!isFree()) await change(signal);

    let own: Holder | undefined;
    // The body of this promise runs at once, so the holder is entered before the work starts.
    // Nothing is awaited since the last look at isFree, so no other request can slip in between.
    const lost = new Promise<never>((_resolve, reject) => {
      own = { mode, lose: reject };
      hold(name, [...(steal ? [] : holdersOf(name)), own]);
    });
    try {
      return await Promise.race([work({ name, mode }), lost]);
    } finally {
      // After a theft the own entry is already gone, and the filter leaves the thief's in place.
      hold(
        name,
        holdersOf(name).filter((holder) => holder !== own),
      );
    }
  }

  type Work<Result> = (lock: Lock | null) => Result;
  return {
    request: <Result>(name: string, ...rest: [Work<Result>] | [LockOptions, Work<Result>]) =>
      rest.length === 1 ? request(name, {}, rest[0]) : request(name, ...rest),
  };
}

/** A browser that may store nothing for the app refuses it locks, too. Without any, nobody could pay or call. */
export const lockWithinTab = () => Object.defineProperty(navigator, "locks", { value: createTabLocks() });
