import { expect, test, vi } from "vitest";
import { SignInClient } from "./signInClient";

test("without a network, nobody who signs out waits for an expired session to be renewed", async () => {
  const session = { access_token: "a", refresh_token: "r", expires_at: 1, user: { id: "u" } };
  const stored = new Map([["session", JSON.stringify(session)]]);
  const lostNetwork = vi.fn(() => Promise.reject(new TypeError("Failed to fetch")));
  const client = new SignInClient({
    url: "http://localhost/auth/v1",
    storageKey: "session",
    storage: {
      getItem: (key) => stored.get(key) ?? null,
      setItem: (key, value) => void stored.set(key, value),
      removeItem: (key) => void stored.delete(key),
    },
    fetch: lostNetwork,
  });
  const withSession = client.signOut();
  await vi.waitFor(() => expect(lostNetwork).toHaveBeenCalled());
  stored.clear();
  expect(await client.signOut()).toEqual({ error: null });
  expect(await withSession).toEqual({ error: null });
});
