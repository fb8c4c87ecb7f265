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

/** Begins the names of copies, which can be read again. In a full store they make room for what is only here. */
export const COPY_PREFIX = "zumi_cache:";

function write(storage: Storage, key: string, value: string) {
  try {
    storage.setItem(key, value);
  } catch {
    for (const name of Object.keys(storage)) if (name.startsWith(COPY_PREFIX)) storage.removeItem(name);
    storage.setItem(key, value);
  }
}

function createStore(storage: () => Storage) {
  return {
    get: (key: string): string | null => attempt(() => storage().getItem(key), null),
    set: (key: string, value: string): void => attempt(() => write(storage(), key, value), undefined),
    remove: (key: string): void => attempt(() => storage().removeItem(key), undefined),
    /** Tells a missing key from a store that cannot be read at all. */
    isReadable: (): boolean => attempt(() => storage().getItem("") !== undefined, false),
    keys: (): string[] => attempt(() => Object.keys(storage()), []),

    /** Null when the key is missing, or holds something that the schema refuses. */
    getJson<T>(key: string, schema: z.ZodMiniType<T>): T | null {
      return attempt(() => parseJson(storage().getItem(key), schema), null);
    },

    setJson(key: string, value: unknown): void {
      attempt(() => write(storage(), key, JSON.stringify(value)), undefined);
    },
  };
}

/** Survives a restart. Never throws: a failed read finds nothing, a failed write changes nothing. */
export const deviceStore = createStore(() => localStorage);

/** Like `deviceStore`, but lasts only as long as the tab. */
export const sessionStore = createStore(() => sessionStorage);
