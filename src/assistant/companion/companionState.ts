import type { User } from "@supabase/supabase-js";
import type { UserProfileRecord } from "@/core/auth/profileRecord";

const COMPANION_HIDDEN_PATHS = ["/auth/callback", "/home/admin", "/admin", "/auth/verified"];

export type CompanionState = "guest" | "collect_email" | "awaiting" | "just_verified" | "logged_in";

type CompanionAuth = ReturnType<typeof companionAuth>;

/** An anonymous user counts as a guest, and a profile record only when it is this user's. */
export function companionAuth(authReady: boolean, user: User | null, profile: UserProfileRecord | null) {
  const account = user?.is_anonymous ? null : user;
  const own = profile?.user_id === account?.id ? profile : null;
  return {
    authReady,
    isLoggedIn: account !== null,
    isAnonymous: Boolean(user?.is_anonymous),
    emailVerified: !account || Boolean(account.email_confirmed_at || account.confirmed_at),
    displayName: own?.display_name?.trim() || account?.email?.split("@")[0] || "",
    zumiNumber: own?.zumi_number ?? "",
  };
}

interface Marks {
  forceLoggedInOverlay: boolean;
  justVerified: boolean;
  awaitingEmail: string | null;
  forceGate: boolean;
}

export function companionState({ authReady, isLoggedIn }: CompanionAuth, marks: Marks): CompanionState {
  if (!authReady) return "guest";
  if (marks.forceLoggedInOverlay) return "logged_in";
  if (isLoggedIn) return marks.justVerified ? "just_verified" : "logged_in";
  if (marks.awaitingEmail) return "awaiting";
  return marks.forceGate ? "collect_email" : "guest";
}

export function isCompanionHiddenAt(path: string): boolean {
  return COMPANION_HIDDEN_PATHS.some((hidden) => path === hidden || path.startsWith(`${hidden}/`));
}
