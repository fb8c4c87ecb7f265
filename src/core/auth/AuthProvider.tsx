import type { Session, User } from "@supabase/supabase-js";
import { createContext, type ReactNode, use, useEffect, useMemo, useState } from "react";
import { useObservable } from "../async/useObservable";
import { forgetServerState, renewServerState, retryFailedReads } from "../backend/queryClient";
import { fetchProfileRecord, type UserProfileRecord } from "./profileRecord";
import { createProfileTracker } from "./profileTracker";
import { useAuthReady, watchSession } from "./session";
import { isSignUpUnderWay } from "./signUpUnderWay";

interface AuthContextValue {
  user: User | null;
  session: Session | null;
  /** The stored copy at first, then the loaded record; null between a sign-in and its load. */
  profile: UserProfileRecord | null;
  /** True until the session is known and, with a user, their first profile load has ended. */
  loading: boolean;
  refresh: () => Promise<void>;
}

const AuthContext = createContext<AuthContextValue>({
  user: null,
  session: null,
  profile: null,
  loading: true,
  refresh: async () => {},
});

export function AuthProvider({ children }: { children: ReactNode }) {
  const { isReady, session, user } = useAuthReady();
  const [tracker] = useState(() => createProfileTracker(fetchProfileRecord));
  const profile = useObservable(tracker);
  const [loading, setLoading] = useState(!isReady || user !== null);

  useEffect(() => {
    let known: { userId: string | null; isAccount: boolean } | undefined;
    return watchSession((next) => {
      const userId = next?.user.id ?? null;
      if (known && known.userId !== userId) {
        // A sign-up whose binding fails ends its session, and its visitor goes on where they were.
        if (known.isAccount && !isSignUpUnderWay()) forgetServerState();
        else renewServerState();
      } else {
        retryFailedReads();
      }
      known = { userId, isAccount: userId !== null && !next?.user.is_anonymous };
      tracker.setUser(userId);
      if (userId) setTimeout(() => tracker.load().then(() => setLoading(false)));
      else setLoading(false);
    });
  }, [tracker]);

  const value = useMemo(
    () => ({ user, session, profile, loading, refresh: tracker.refresh }),
    [user, session, profile, loading, tracker],
  );
  return <AuthContext value={value}>{children}</AuthContext>;
}

export function useAuth(): AuthContextValue {
  return use(AuthContext);
}
