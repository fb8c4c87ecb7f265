/*
 * Runs a share from being stored to being taken by a chat, over an in-memory `sessionStorage` that
 * is made anew for each test, so no share is left over from the one before.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { forwardShare, takeForwardedText } from "./forwardedShare";

beforeEach(() => {
  const items = new Map<string, string>();
  vi.stubGlobal("sessionStorage", {
    getItem: (key: string) => items.get(key) ?? null,
    setItem: (key: string, value: string) => items.set(key, value),
    removeItem: (key: string) => items.delete(key),
  });
});

test("what an account shares with a friend does not reach the next account's chat", async () => {
  await forwardShare("ann", "Look at this", "", []);
  // The user id is part of the storage key, so this finds nothing and leaves the share unclaimed
  // for the next line.
  expect(takeForwardedText("ben", "chat", "")).toBe("");
  expect(takeForwardedText("ann", "chat", "")).toBe("Look at this");
});

test("a shared text that begins with a flame is no burn message, which no composer would keep", async () => {
  await forwardShare("ann", "🔥 Half price", "https://shop.example/", []);
  expect(takeForwardedText("ann", "chat", "")).toBe("Half price\nhttps://shop.example/");
});

test("the text of a share is forwarded even when the device cannot keep its files", async () => {
  // Opening the cache fails, so keeping the file rejects. The text survives because `forwardShare`
  // stores it before it touches the files.
  const caches = { has: async () => false, delete: async () => false, open: () => Promise.reject("full") };
  vi.stubGlobal("caches", caches);
  await expect(forwardShare("ann", "Look at this", "", [new File(["."], "a.txt")])).rejects.toBe("full");
  expect(takeForwardedText("ann", "chat", "")).toBe("Look at this");
});
