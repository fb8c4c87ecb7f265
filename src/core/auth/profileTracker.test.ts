/*
 * Checks how the profile tracker shares, repeats and drops loads when the user changes or a
 * refresh comes in between. Each test builds a fresh tracker over a map that stands in for local
 * storage, and answers the fetches by hand, so that the order in which loads end is fixed.
 */
import { expect, test, vi } from "vitest";
import { readStoredProfile, storeProfile, type UserProfileRecord } from "./profileRecord";
import { createProfileTracker } from "./profileTracker";

function recordOf(userId: string): UserProfileRecord {
  return {
    user_id: userId,
    zumi_number: "21150000001",
    kyc_status: null,
    country_code: null,
    avatar_url: null,
    display_name: userId,
    voice_id: null,
    language: null,
    region_code: null,
    vip_level: null,
    is_enterprise_account: null,
    has_biometric: false,
    held_until: null,
  };
}

/** A tracker whose loads end only when the test says so. */
function setUp(stored: UserProfileRecord | null = null) {
  const items = new Map<string, string>();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => items.get(key) ?? null,
    setItem: (key: string, value: string) => items.set(key, value),
    removeItem: (key: string) => items.delete(key),
  });
  // Must come after the stub and before the tracker, which reads the stored copy once, when it is
  // created.
  storeProfile(stored);

  const answer: Record<string, () => void> = {};
  const fetchProfile = vi.fn(
    (id: string) =>
      new Promise<UserProfileRecord>((resolve) => {
        // Kept by user id, so a second fetch for the same user replaces the first one's answer.
        answer[id] = () => resolve(recordOf(id));
      }),
  );
  const tracker = createProfileTracker(fetchProfile);
  // The shown record's user and the stored one's, which must agree at each check.
  const owners = () => [tracker.get()?.user_id, readStoredProfile()?.user_id];
  return { tracker, fetchProfile, answer, owners };
}

test("loads for one user are shared, and the stored copy shows meanwhile", async () => {
  const { tracker, fetchProfile, answer, owners } = setUp(recordOf("ann"));
  tracker.setUser("ann");
  const first = tracker.load();
  // Naming the same user again must not detach the load that is under way.
  tracker.setUser("ann");
  const second = tracker.load();
  expect(owners()).toEqual(["ann", "ann"]);

  answer.ann?.();
  await Promise.all([first, second]);
  expect(fetchProfile).toHaveBeenCalledTimes(1);

  // The ended load is no longer shared, so this one fetches again.
  void tracker.load();
  expect(fetchProfile).toHaveBeenCalledTimes(2);
});

test("a refresh also finds what was changed while a load was under way", async () => {
  const { tracker, fetchProfile, answer } = setUp();
  tracker.setUser("ann");
  void tracker.load();
  void tracker.refresh();
  // The refresh is still waiting for the first load; its own fetch starts only after that.
  expect(fetchProfile).toHaveBeenCalledTimes(1);
  answer.ann?.();
  await vi.waitFor(() => expect(fetchProfile).toHaveBeenCalledTimes(2));
});

test.each([
  { next: "bob", expected: "bob" },
  { next: null, expected: undefined },
])("a load that ends after the user became $next is dropped", async ({ next, expected }) => {
  const { tracker, answer, owners } = setUp(recordOf("ann"));
  tracker.setUser("ann");
  const late = tracker.load();

  tracker.setUser(next);
  // Ann's record goes at once, from the screen's state and from the store, before anything is
  // loaded for the next user.
  expect(owners()).toEqual([undefined, undefined]);
  const wanted = tracker.load();
  // Without a next user there is no fetch to answer, and the load has resolved by itself.
  answer.bob?.();
  await wanted;
  // Ann's answer comes last on purpose: it must not overwrite what is there by now.
  answer.ann?.();
  await late;

  expect(owners()).toEqual([expected, expected]);
});
