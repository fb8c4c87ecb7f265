import { expect, test, vi } from "vitest";
import { SignInClient } from "./signInClient";

/** A client whose stored session has run out. */
function wakeUp(fetch: () => Promise<Response>) {
  const session = { access_token: "a", refresh_token: "r", expires_at: 1, user: { id: "u" } };
  const stored = new Map([["session", JSON.stringify(session)]]);
  const client = new SignInClient({
    url: "http://localhost/auth/v1",
    storageKey: "session",
    storage: {
      getItem: (key) => stored.get(key) ?? null,
      setItem: (key, value) => void stored.set(key, value),
      removeItem: (key) => void stored.delete(key),
    },
    fetch,
  });
  return { client, stored };
}

test("without a network, nobody who signs out waits for an expired session to be renewed", async () => {
  const lostNetwork = vi.fn(() => Promise.reject(new TypeError("Failed to fetch")));
  const { client, stored } = wakeUp(lostNetwork);
  const withSession = client.signOut();
  await vi.waitFor(() => expect(lostNetwork).toHaveBeenCalled());
  stored.clear();
  expect(await client.signOut()).toEqual({ error: null });
  expect(await withSession).toEqual({ error: null });
});

test.each([
  [429, true],
  [503, true],
  [400, false],
])("a renewal that is answered with %i keeps the session: %s", async (status, isKept) => {
  const { client, stored } = wakeUp(async () => Response.json({ message: "No" }, { status }));
  expect((await client.getSession()).data.session).toBeNull();
  expect(stored.has("session")).toBe(isKept);
  stored.clear();
  await client.signOut();
});
