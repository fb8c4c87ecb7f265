import { useQuery } from "@tanstack/react-query";
import { useAuthReady } from "../auth/session";
import { type AdminModule, platformScopesQuery } from "./api";

const NO_GRANTS: { scopes: AdminModule[]; isOwner: boolean } = { scopes: [], isOwner: false };

/** The modules that the user may administer; "*" stands for all. It opens screens only: the row rules decide. */
export function usePlatformAdminScopes() {
  const { isReady, accountId: userId } = useAuthReady();
  const { data, isError, isLoading, refetch } = useQuery(platformScopesQuery(userId));

  const { scopes, isOwner } = data ?? NO_GRANTS;
  const isPlatformAdmin = scopes.length > 0;
  // A session that is only slow is waited for, or an administrator would be turned away.
  return {
    scopes,
    isOwner,
    isPlatformAdmin,
    loading: !isReady || isLoading,
    // A refresh that fails must not close an open page on its edits.
    failed: isError && !isPlatformAdmin,
    retry: refetch,
  };
}
