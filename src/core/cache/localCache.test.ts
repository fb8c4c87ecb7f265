/*
 * Checks the local cache through its own functions and through the store beneath them, with
 * `localStorage` replaced by small fakes. Fixed clock times stand in for waiting, and the hooks
 * undo both after each test, so no fake store or stopped clock reaches the next one.
 */
import { afterEach, expect, test, vi } from "vitest";
import * as z from "zod/mini";
import { deviceStore } from "@/platform/deviceStore";
import { readLocalCache, writeLocalCache } from "./localCache";

const DAY_MS = 86_400_000;
const numbers = z.array(z.number());

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("an entry belongs to its user and lasts exactly 24 hours", () => {
  const items = new Map<string, string>();
  vi.stubGlobal("localStorage", { getItem: items.get.bind(items), setItem: items.set.bind(items) });
  vi.setSystemTime(0);
  writeLocalCache("list", "ann", [1]);
  writeLocalCache("list", "", [2]);
  // A Map lists its keys in the order they were written, so this comparison also depends on the
  // order of the two writes.
  expect([...items.keys()]).toEqual(["zumi_cache:list:ann", "zumi_cache:list:guest"]);

  vi.setSystemTime(DAY_MS);
  expect(readLocalCache("list", "ann", numbers)).toEqual([1]);
  // Age is compared with `>`, so 86,400,000 ms still passes and 86,400,001 ms does not.
  vi.setSystemTime(DAY_MS + 1);
  expect(readLocalCache("list", "ann", numbers)).toBeNull();
});

// In order: broken JSON, no entry object, another version, and a sound entry whose data fails only
// the caller's schema.
test.each(["{", "null", '{"v":2,"t":0,"data":[1]}', '{"v":1,"t":0,"data":["x"]}'])(
  "%s reads as none",
  (text) => {
    vi.setSystemTime(0);
    vi.stubGlobal("localStorage", { getItem: () => text });
    expect(readLocalCache("list", "ann", numbers)).toBeNull();
  },
);

test("a store that refuses everything troubles nobody", () => {
  const refuse = () => {
    throw new Error("blocked");
  };
  vi.stubGlobal("localStorage", { getItem: refuse, setItem: refuse });
  writeLocalCache("list", "ann", [1]);
  expect(readLocalCache("list", "ann", numbers)).toBeNull();
});

test("in a full store, copies make room for what is only there", () => {
  const store: Record<string, string> = { "zumi_cache:list:ann": "[1]", draft: "Dear Ben" };
  const methods = {
    setItem(key: string, value: string) {
      // Two entries fill it, so a third gets in only after one is removed.
      if (Object.keys(store).length >= 2) throw new Error("full");
      store[key] = value;
    },
    removeItem: (key: string) => delete store[key],
  };
  // Defined this way the methods are not enumerable, so neither `Object.keys` nor the final
  // comparison counts them as entries.
  for (const [name, value] of Object.entries(methods)) Object.defineProperty(store, name, { value });
  vi.stubGlobal("localStorage", store);
  deviceStore.set("payment", "its key");
  expect(store).toEqual({ draft: "Dear Ben", payment: "its key" });
});
