import { skipToken, useQuery } from "@tanstack/react-query";
import { useAuthReady } from "../auth/session";
import { fetchPlatformScopes } from "./api";

const NO_SCOPES: string[] = [];

/** The modules that the user may administer; "*" stands for all. It opens screens only: the row rules decide. */
export function usePlatformAdminScopes() {
  const { isReady, timedOut, accountId: userId } = useAuthReady();
  const { data, isError, isLoading } = useQuery({
    queryKey: ["platform_admin_scopes", userId],
    queryFn: userId ? () => fetchPlatformScopes(userId) : skipToken,
    // A revoked grant must not open a screen from the cache.
    gcTime: 0,
  });

  const scopes = data && !isError ? data : NO_SCOPES;
  // A session that is only slow is waited for, or an administrator would be turned away.
  return { scopes, isPlatformAdmin: scopes.length > 0, loading: !isReady || timedOut || isLoading };
}
