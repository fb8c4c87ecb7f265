/*
 * Checks how the tab's identity is stored, read back and announced, with a `Map` behind
 * `sessionStorage` and a bare `EventTarget` as `window`. Each test starts with an empty map and a
 * new window.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { type ActiveIdentity, readActiveIdentity, setActiveIdentity } from "./activeIdentity";
import { onAppEvent } from "./appEvents";

const OWNER: ActiveIdentity = { type: "org_owner", org_id: "1", org_name: "Acme" };
const PERSONAL: ActiveIdentity = { type: "personal" };
const stored = new Map<string, string>();
const announced = vi.fn();

beforeEach(() => {
  stored.clear();
  announced.mockClear();
  vi.stubGlobal("window", new EventTarget());
  vi.stubGlobal("sessionStorage", {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
    removeItem: (key: string) => stored.delete(key),
  });
  // Must come after `window` is stubbed, since the listener is added to whatever `window` is at
  // that moment.
  onAppEvent("zumi:identity-changed", announced);
});
afterEach(() => vi.unstubAllGlobals());

test("an organisation identity is kept and announced; the personal one leaves nothing stored", () => {
  setActiveIdentity(OWNER);
  expect(readActiveIdentity()).toEqual(OWNER);
  setActiveIdentity(PERSONAL);
  expect(stored.size).toBe(0);
  expect(announced.mock.calls).toEqual([[OWNER], [PERSONAL]]);
});

// In turn: the wrong shape, an object without its `type`, and broken JSON.
test.each(["[]", '{"org_id":"x"}', "{"])("the damaged value %s reads as personal", (text) => {
  stored.set("zumi.activeIdentity", text);
  expect(readActiveIdentity()).toEqual(PERSONAL);
});

test("an identity that the store refuses is not announced", () => {
  // The store swallows this error, so `setActiveIdentity` learns of it only by reading the key
  // back: it finds null where the JSON should be.
  vi.spyOn(sessionStorage, "setItem").mockImplementation(() => {
    throw new Error("full");
  });
  setActiveIdentity(OWNER);
  expect(announced).not.toHaveBeenCalled();
});
