import { useQuery } from "@tanstack/react-query";

interface Organization {
  id: string;
  org_name: string;
}

const NONE: Record<"owner_orgs" | "member_orgs", Organization[]> = { owner_orgs: [], member_orgs: [] };

/** Organisations have no source yet, so nobody belongs to one. */
async function loadMyOrganizations() {
  return NONE;
}

/** The organisations that the user may act for. */
export function useMyOrganizations() {
  const query = useQuery({ queryKey: ["my-organizations"], queryFn: loadMyOrganizations });
  return { ...(query.data ?? NONE), loading: query.isFetching, refresh: query.refetch };
}
