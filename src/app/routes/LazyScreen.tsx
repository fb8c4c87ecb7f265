import { use } from "react";
import { fetchedOnce } from "./fetchedOnce";
import type { LoadPage } from "./routeEntry";

/** Never rejects: a failure is thrown where the screen is drawn, and so spares what is around it. */
export const screenCode = (load: LoadPage) =>
  fetchedOnce(() => load().catch((error: unknown) => ({ error })));

export type ScreenCode = ReturnType<typeof screenCode>;

/**
 * Like React's `lazy`, but draws at once when the code was fetched ahead. `lazy` always suspends at
 * first, and React then holds the fallback for 300 ms however soon the code arrives.
 */
export function LazyScreen({ code }: { code: ScreenCode }) {
  const loaded = use(code());
  if ("error" in loaded) throw loaded.error;
  return <loaded.default />;
}
