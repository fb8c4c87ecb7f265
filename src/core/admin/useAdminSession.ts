import { useQuery } from "@tanstack/react-query";
import { useEffect } from "react";
import { currentUserId } from "../auth/session";
import { unwrap } from "../backend/outcome";
import { reloadQueries } from "../backend/queryClient";
import { readActiveAdminSession } from "./api";

const QUERY_KEY = ["admin_session"];
const EXPIRY_MARGIN_MS = 500;

export const refreshAdminSession = () => reloadQueries(QUERY_KEY);

/**
 * The user's newest open admin session, dropped as it expires. It opens screens only: the backend decides.
 * @public for the consoles and their entries on the profile page
 */
export function useAdminSession() {
  const { data: session = null, isLoading } = useQuery({
    queryKey: QUERY_KEY,
    async queryFn() {
      const userId = await currentUserId();
      return userId ? unwrap(readActiveAdminSession(userId)) : null;
    },
    staleTime: 30_000,
    gcTime: 120_000,
  });

  const expiresAt = session?.expires_at;
  useEffect(() => {
    if (!expiresAt) return;
    const left = Date.parse(expiresAt) - Date.now();
    const timer = setTimeout(refreshAdminSession, left > 0 ? left + EXPIRY_MARGIN_MS : 0);
    return () => clearTimeout(timer);
  }, [expiresAt]);

  return { session, loading: isLoading, hasSession: session !== null };
}
