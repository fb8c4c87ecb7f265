import { useQuery } from "@tanstack/react-query";
import { useEffect } from "react";
import { serverNow } from "../async/serverClock";
import { reloadQueries } from "../backend/queryClient";
import { adminSessionQuery } from "./api";

const EXPIRY_MARGIN_MS = 500;

export const refreshAdminSession = () => reloadQueries(adminSessionQuery.queryKey);

/** The user's newest open admin session, dropped as it expires. It opens screens only: the backend decides. */
export function useAdminSession() {
  const { data: session = null, isLoading, isError } = useQuery(adminSessionQuery);

  const expiresAt = session?.expires_at;
  useEffect(() => {
    if (!expiresAt) return;
    const left = Date.parse(expiresAt) - serverNow();
    const timer = setTimeout(refreshAdminSession, left > 0 ? left + EXPIRY_MARGIN_MS : 0);
    return () => clearTimeout(timer);
  }, [expiresAt]);

  return { session, loading: isLoading, failed: isError, hasSession: session !== null };
}
