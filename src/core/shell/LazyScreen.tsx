import { type ComponentType, use } from "react";
import { MissingScreen } from "./MissingScreen";

/** Imports a module whose default export is the screen. */
export type LoadScreen = () => Promise<{ default: ComponentType }>;

/**
 * Asks for code only while the app's files can be fetched, because the browser remembers a failed import until a reload.
 * The device may be offline and have them all the same, as the phone app does.
 */
export function ifReachable<T>(load: () => Promise<T>): () => Promise<T> {
  return async () => {
    if (!navigator.onLine) await fetch("/favicon.svg", { cache: "no-store" });
    return load();
  };
}

/**
 * Fetches code on its first call. Never rejects: `standIn` makes a result from the failure, which holds until the
 * connection is back or the next tap, since much is fetched ahead of its tap. The promise is marked once fulfilled, so
 * that `use` reads it without suspending.
 */
export function fetchedOnce<T>(load: () => Promise<T>, standIn: (error: unknown) => T): () => Promise<T> {
  let fetching: Promise<T> | undefined;

  function fail(error: unknown) {
    const held = new AbortController();
    const forget = () => {
      fetching = undefined;
      held.abort();
    };
    for (const type of ["online", "click"]) {
      window.addEventListener(type, forget, { capture: true, signal: held.signal });
    }
    return standIn(error);
  }

  return () => {
    fetching ??= load()
      .catch(fail)
      .then((value) => {
        if (fetching) Object.assign(fetching, { status: "fulfilled", value });
        return value;
      });
    return fetching;
  };
}

const failing = (error: unknown): Awaited<ReturnType<LoadScreen>> => ({
  default: () => <MissingScreen error={error} />,
});

/** Without its code a screen fails where it is drawn, and so spares what is around it. */
export const screenCode = (load: LoadScreen, standIn = failing) => fetchedOnce(load, standIn);

export type ScreenCode = ReturnType<typeof screenCode>;

/**
 * Like React's `lazy`, but draws at once when the code was fetched ahead. `lazy` always suspends at
 * first, and React then holds the fallback for 300 ms however soon the code arrives.
 */
export function LazyScreen({ code }: { code: ScreenCode }) {
  const { default: Screen } = use(code());
  return <Screen />;
}
