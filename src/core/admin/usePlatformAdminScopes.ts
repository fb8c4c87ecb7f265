import { useQuery } from "@tanstack/react-query";
import { useAuthReady } from "../auth/session";
import { platformScopesQuery } from "./api";

const NO_GRANTS: { scopes: string[]; isOwner: boolean } = { scopes: [], isOwner: false };

/** The modules that the user may administer; "*" stands for all. It opens screens only: the row rules decide. */
export function usePlatformAdminScopes() {
  const { isKnown, accountId: userId } = useAuthReady();
  const { data, isError, isLoading, refetch } = useQuery(platformScopesQuery(userId));

  const { scopes, isOwner } = data && !isError ? data : NO_GRANTS;
  // A session that is only slow is waited for, or an administrator would be turned away.
  return {
    scopes,
    isOwner,
    isPlatformAdmin: scopes.length > 0,
    loading: !isKnown || isLoading,
    failed: isError,
    retry: refetch,
  };
}
