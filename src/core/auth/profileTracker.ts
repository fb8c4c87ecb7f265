import { observable } from "../async/observable";
import { readStoredProfile, storeProfile, type UserProfileRecord } from "./profileRecord";

/** Holds the profile of whoever is signed in, and never that of anyone else. */
export function createProfileTracker(fetchProfile: (userId: string) => Promise<UserProfileRecord | null>) {
  const profile = observable(readStoredProfile());
  let userId: string | null = null;
  let running: Promise<void> | null = null;

  function publish(record: UserProfileRecord | null) {
    storeProfile(record);
    profile.set(record);
  }

  /** Loads the current user's profile, or joins the load that is already under way for them. */
  function load(): Promise<void> {
    if (userId === null) return Promise.resolve();
    if (running) return running;
    const started: Promise<void> = fetchProfile(userId)
      .then((record) => {
        if (running === started) publish(record);
      })
      .catch((error) => console.warn("[core/auth] the profile was not read:", error))
      .finally(() => {
        if (running === started) running = null;
      });
    running = started;
    return started;
  }

  return {
    load,
    get: profile.get,
    subscribe: profile.subscribe,

    setUser(id: string | null): void {
      if (id !== userId) running = null;
      userId = id;
      if (profile.get()?.user_id !== id) publish(null);
    },

    /** Reads what has just been changed, which a load that is under way may not have seen. */
    async refresh(): Promise<void> {
      await running;
      await load();
    },
  };
}
