/*
 * Tells components whether the signed-in account is an enterprise one, and whether that is still
 * being loaded.
 */
import { useQuery } from "@tanstack/react-query";
import { useAuthReady } from "@/core/auth/session";
import { enterpriseAccountQuery } from "./api";

export function useEnterpriseAccount() {
  const { data, isLoading } = useQuery(enterpriseAccountQuery(useAuthReady().accountId));
  // Unknown counts as no: `data` is undefined while loading, after a first failure and when signed
  // out. In the last case `isLoading` is false, so callers do not wait forever.
  return { isEnterprise: data === true, loading: isLoading };
}
