import { useQuery } from "@tanstack/react-query";
import { useHasBeen } from "../async/useHasBeen";
import { useAuthReady } from "../auth/session";
import { adminPresenceQuery } from "./api";

/**
 * Whether the user has held an admin session of any tier since the screen opened. Unlike `useAdminSession` it does
 * not follow the session's end, so a half-filled form stays on screen; the backend refuses its save.
 */
export function useIsAdmin() {
  const { isReady, accountId } = useAuthReady();
  const { data, isLoading, isError, refetch } = useQuery(adminPresenceQuery(accountId));
  // Whoever signed out elsewhere may sign in again and go on, but is a visitor until then.
  const isAdmin = useHasBeen(data === true) && accountId !== null;
  return {
    isAdmin,
    loading: !isReady || isLoading,
    failed: isError && !isAdmin,
    retry: refetch,
  };
}
