import { useQuery } from "@tanstack/react-query";
import { useAuthReady } from "../auth/session";
import { adminPresenceQuery } from "./api";

/**
 * Whether the user held an admin session of any tier when the screen opened. Unlike `useAdminSession` it does
 * not follow the expiry, so a half-filled form stays on screen; the backend refuses its save.
 */
export function useIsAdmin() {
  const { isKnown, accountId } = useAuthReady();
  const { data, isLoading, isError, refetch } = useQuery(adminPresenceQuery(accountId));
  return {
    isAdmin: data === true,
    loading: !isKnown || isLoading,
    failed: isError,
    retry: refetch,
  };
}
