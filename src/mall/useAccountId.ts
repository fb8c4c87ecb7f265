import { useAuth } from "@/core/auth/AuthProvider";

/** The signed-in user's id. A guest has no wallet and no shop, and so counts as signed out here. */
export function useAccountId(): string | null {
  const { user } = useAuth();
  return user && !user.is_anonymous ? user.id : null;
}
