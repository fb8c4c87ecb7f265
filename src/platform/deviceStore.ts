import type * as z from "zod/mini";
import { parseJson } from "./text/parseJson";

/** Browsers refuse storage when it is full or blocked, some already on touching the global. */
function attempt<T>(action: () => T, fallback: T): T {
  try {
    return action();
  } catch {
    return fallback;
  }
}

function createStore(storage: () => Storage) {
  return {
    get: (key: string): string | null => attempt(() => storage().getItem(key), null),
    set: (key: string, value: string): void => attempt(() => storage().setItem(key, value), undefined),
    remove: (key: string): void => attempt(() => storage().removeItem(key), undefined),
    /** Tells a missing key from a store that cannot be read at all. */
    isReadable: (): boolean => attempt(() => storage().getItem("") !== undefined, false),
    keys: (): string[] => attempt(() => Object.keys(storage()), []),

    /** Null when the key is missing, or holds something that the schema refuses. */
    getJson<T>(key: string, schema: z.ZodMiniType<T>): T | null {
      return attempt(() => parseJson(storage().getItem(key), schema), null);
    },

    setJson(key: string, value: unknown): void {
      attempt(() => storage().setItem(key, JSON.stringify(value)), undefined);
    },
  };
}

/** Survives a restart. Never throws: a failed read finds nothing, a failed write changes nothing. */
export const deviceStore = createStore(() => localStorage);

/** Like `deviceStore`, but lasts only as long as the tab. */
export const sessionStore = createStore(() => sessionStorage);
