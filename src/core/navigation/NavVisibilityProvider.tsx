/*
 * Shares one boolean with the components below it: whether the navigation bar stays on screen. The
 * provider starts at false, and reads the stored value once there is a user id and the first
 * screen has been shown. A change made through the context shows at once and is then written to
 * the profile.
 */
import { createContext, type ReactNode, use, useEffect, useMemo, useState } from "react";
import { createLatest } from "../async/latest";
import { useAuth } from "../auth/AuthProvider";
import { supabase } from "../backend/client";
import { BackendError, requireRows } from "../backend/outcome";
import { useFirstScreenShown } from "../shell/firstScreen";

interface NavVisibilityContextValue {
  alwaysVisible: boolean;
  /** Rejects, and goes back to the old value, when the new one was not stored. */
  setAlwaysVisible: (value: boolean) => Promise<void>;
}

const NavVisibilityContext = createContext<NavVisibilityContextValue>({
  alwaysVisible: false,
  setAlwaysVisible: async () => {},
});

/** The user's wish to keep the navigation bar on screen, stored in their profile. */
export function NavVisibilityProvider({ children }: { children: ReactNode }) {
  const userId = useAuth().user?.id;
  const mayRead = useFirstScreenShown();
  const [alwaysVisible, setState] = useState(false);
  const [reads] = useState(createLatest);

  useEffect(() => {
    if (!userId || !mayRead) return;
    const isCurrent = reads.begin();
    supabase
      .from("user_profiles")
      .select("nav_always_visible")
      .eq("user_id", userId)
      .maybeSingle()
      .then(({ data }) => {
        // A missing profile row or a failed read leaves `data` null, which counts as false.
        if (isCurrent()) setState(data?.nav_always_visible ?? false);
      });
    return () => {
      // On sign-out or a change of account, a late answer must not show one user's wish to the
      // next.
      reads.cancel();
      setState(false);
    };
  }, [userId, mayRead, reads]);

  const value = useMemo(
    () => ({
      alwaysVisible,
      async setAlwaysVisible(next: boolean) {
        // A read still under way would bring the older value and overwrite this choice.
        reads.cancel();
        setState(next);
        // Signed out, the choice lasts only in memory.
        if (!userId) return;
        const { error } = await requireRows(
          supabase
            .from("user_profiles")
            .update({ nav_always_visible: next })
            .eq("user_id", userId)
            .select("user_id"),
        );
        if (!error) return;
        // This is the value of the render that made this function, so the one before `next`.
        setState(alwaysVisible);
        throw new BackendError(error);
      },
    }),
    [alwaysVisible, userId, reads],
  );
  return <NavVisibilityContext value={value}>{children}</NavVisibilityContext>;
}

export function useNavVisibility(): NavVisibilityContextValue {
  return use(NavVisibilityContext);
}
