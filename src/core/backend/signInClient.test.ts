/*
 * Runs `SignInClient` on a map in place of the browser's storage and with a `fetch` that the test
 * supplies. Clients opened on the same map act as tabs of one browser, and a direct write to the
 * map stands for what another tab did. Where a test begins with `expired()`, asking for the
 * session sets off a renewal, and the test decides how that is answered.
 */
import { expect, test, vi } from "vitest";
import { SignInClient } from "./signInClient";

const DAY_SECONDS = 86_400;
const now = () => Math.round(Date.now() / 1000);
const session = { access_token: "a", refresh_token: "r", expires_at: 1, user: { id: "u" } };

/** As the platform's service answers: `expires_at` is by its own clock. */
const renewed = (change: object = {}) =>
  Response.json({ ...session, access_token: "b", expires_in: 3600, expires_at: now() + 3600, ...change });

type Stored = Map<string, string>;

const expired = (): Stored => new Map([["session", JSON.stringify(session)]]);

/** A tab of the browser whose storage this is. */
const openTab = (stored: Stored, fetch: () => Promise<Response>, isFull = false) =>
  new SignInClient({
    url: "http://localhost/auth/v1",
    storageKey: "session",
    storage: {
      getItem: (key) => stored.get(key) ?? null,
      // A full storage drops the write without throwing, so later reads find nothing.
      setItem: (key, value) => void (isFull || stored.set(key, value)),
      removeItem: (key) => void stored.delete(key),
    },
    fetch,
  });

test("without a network, nobody waits for an expired session to be renewed to act or to sign out", async () => {
  const lostNetwork = vi.fn(() => Promise.reject(new TypeError("Failed to fetch")));
  const stored = expired();
  const client = openTab(stored, lostNetwork);
  expect((await client.getUser()).error?.name).toBe("AuthRetryableFetchError");
  // The session is still stored, so this call does not give the renewal up and has to wait for it.
  const withSession = client.signOut();
  await vi.waitFor(() => expect(lostNetwork).toHaveBeenCalled());
  stored.clear();
  // With nothing stored, this second call gives the renewal up, which also lets the first one
  // finish.
  expect(await client.signOut()).toEqual({ error: null });
  expect(await withSession).toEqual({ error: null });
});

test.each([
  [402, true],
  [409, true],
  [429, true],
  [503, true],
  [400, false],
])("a renewal that is answered with %i keeps the session: %s", async (status, isKept) => {
  const stored = expired();
  const client = openTab(stored, async () => Response.json({ message: "No" }, { status }));
  // Null in all five cases: even a session that is kept has run out, and no earlier one is at
  // hand.
  expect((await client.getSession()).data.session).toBeNull();
  expect(stored.has("session")).toBe(isKept);
  // A kept session is still being renewed every few seconds. Signing out with the storage empty
  // stops that.
  stored.clear();
  await client.signOut();
});

test("of two tabs that renew a session at once, neither takes it for ended", async () => {
  const stored: Stored = new Map();
  const replies: ((reply: Response) => void)[] = [];
  const service = () => new Promise<Response>((resolve) => replies.push(resolve));
  const tabs = [openTab(stored, service), openTab(stored, service)];
  // Both tabs finish starting up without a session, so that neither renews it before the other
  // can.
  for (const tab of tabs) await tab.getSession();
  for (const [key, value] of expired()) stored.set(key, value);
  const answers = tabs.map((tab) => tab.getSession());
  await vi.waitFor(() => expect(replies).toHaveLength(2));
  for (const [index, answer] of answers.entries()) {
    // The second tab gets its reply only when the first is done, with a different refresh token:
    // r0, then r1.
    replies[index]?.(renewed({ refresh_token: `r${index}` }));
    expect((await answer).data.session?.access_token).toBe("b");
  }
});

test("a renewal that is repeated does not send a token which another tab has replaced meanwhile", async () => {
  const stored = expired();
  const service = vi.fn().mockRejectedValueOnce(new TypeError("Failed to fetch"));
  const client = openTab(stored, service);
  expect((await client.getSession()).data.session).toBeNull();
  const byOther = {
    ...session,
    access_token: "b",
    refresh_token: "r1",
    expires_in: 3600,
    expires_at: now() + 3600,
  };
  stored.set("session", JSON.stringify(byOther));
  // Asking again ends the pause between attempts. The renewal began with the token "r" and now
  // finds "r1" stored, so it takes that session and sends nothing.
  expect((await client.getSession()).data.session?.access_token).toBe("b");
  expect(service).toHaveBeenCalledTimes(1);
  expect(stored.get("session")).toContain("r1");
});

test.each([-DAY_SECONDS, DAY_SECONDS])(
  "a clock that is %i s off the service's renews once an hour",
  async (offset) => {
    // With an offset of a day, `expires_at` lies 23 hours back, and with minus a day 25 hours
    // ahead. Only `expires_in` is right on this device.
    const service = vi.fn(async () => renewed({ expires_at: now() + 3600 - offset }));
    const client = openTab(expired(), service);
    // Timers stay real, because the client needs them while the date jumps.
    vi.useFakeTimers({ toFake: ["Date"] });
    try {
      for (let minutes = 0; minutes < 130; minutes += 10) {
        expect((await client.getSession()).data.session).not.toBeNull();
        vi.setSystemTime(Date.now() + 10 * 60_000);
      }
    } finally {
      vi.useRealTimers();
    }
    // The 13 calls run from minute 0 to minute 120. The stored session has run out at 0, and those
    // that follow last an hour, so renewals fall at 0, 60 and 120.
    expect(service).toHaveBeenCalledTimes(3);
  },
);

test("where the browser stores nothing, a session lasts until its tab is closed or its user signs out", async () => {
  const client = openTab(new Map(), async () => renewed(), true);
  await client.signInWithPassword({ email: "a@example.com", password: "secret" });
  // The map is still empty, so this session comes from what the client holds for its tab.
  expect((await client.getSession()).data.session?.access_token).toBe("b");
  await client.signOut();
  expect((await client.getSession()).data.session).toBeNull();
});

test("a late reply neither signs out whoever has signed in since, nor opens another account over theirs", async () => {
  const sessionOf = (session_id: string) => {
    // Sign-ins are told apart by the `session_id` in the token's middle part. A plain "b" has none
    // and would not count as somebody else's.
    const access_token = `.${btoa(JSON.stringify({ session_id, iat: now() }))}.`;
    return { ...session, access_token, expires_in: 3600, expires_at: now() + 3600 };
  };
  const stored: Stored = new Map();
  const replies: ((reply: Response) => void)[] = [];
  const client = openTab(stored, () => new Promise((resolve) => replies.push(resolve)));
  const signIn = () => client.signInWithPassword({ email: "ann@example.com", password: "secret" });
  const late = async (request: Promise<{ error: Error | null }>, reply: Response) => {
    await vi.waitFor(() => expect(replies).toHaveLength(1));
    // Ben's session has to arrive between request and reply: the client notes the session id
    // before sending and compares it afterwards.
    stored.set("session", JSON.stringify(sessionOf("ben's")));
    replies.pop()?.(reply);
    expect((await request).error).toMatchObject({ code: "CONFLICT" });
    expect(client.storedSession).toEqual(sessionOf("ben's"));
  };

  await late(signIn(), Response.json(sessionOf("ann's")));
  // Ann must be signed in first, so that the sign-out has a session to end and Ben's id differs
  // from the one noted.
  stored.set("session", JSON.stringify(sessionOf("ann's")));
  await late(client.signOut({ scope: "local" }), new Response(null, { status: 204 }));
});
