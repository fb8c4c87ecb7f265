import { expect, test, vi } from "vitest";
import { forwardShare, takeForwardedText } from "./forwardedShare";

test("what an account shares with a friend does not reach the next account's chat", async () => {
  const items = new Map<string, string>();
  vi.stubGlobal("sessionStorage", {
    getItem: (key: string) => items.get(key) ?? null,
    setItem: (key: string, value: string) => items.set(key, value),
    removeItem: (key: string) => items.delete(key),
  });
  await forwardShare("ann", "Look at this", "", []);
  expect(takeForwardedText("ben")).toBe("");
  expect(takeForwardedText("ann")).toBe("Look at this");
});
