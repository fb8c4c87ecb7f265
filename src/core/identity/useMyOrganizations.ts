import { queryOptions, useQuery } from "@tanstack/react-query";
import { readActiveIdentity, setActiveIdentity } from "@/platform/activeIdentity";
import { currentUserId } from "../auth/session";
import { supabase } from "../backend/client";
import { unwrap } from "../backend/outcome";
import { queryClient } from "../backend/queryClient";

type MyOrganizations = Record<"owner_orgs" | "member_orgs", { id: string; org_name: string }[]>;

const NONE: MyOrganizations = { owner_orgs: [], member_orgs: [] };

async function loadMyOrganizations(): Promise<MyOrganizations> {
  const userId = await currentUserId();
  if (!userId) return NONE;
  const [owned, memberships] = await Promise.all([
    unwrap(
      supabase
        .from("organizations")
        .select("id, org_name")
        .eq("owner_user_id", userId)
        .is("deactivated_at", null),
    ),
    // A deactivated organisation has no members.
    unwrap(
      supabase
        .from("organization_members")
        .select("organizations(id, org_name)")
        .eq("user_id", userId)
        .order("added_at"),
    ),
  ]);
  return { owner_orgs: owned, member_orgs: memberships.map(({ organizations }) => organizations) };
}

/** The tab may still act for an organisation that its user has lost, or for one of its previous user. */
function dropLostIdentity({ owner_orgs, member_orgs }: MyOrganizations) {
  const { type, org_id } = readActiveIdentity();
  if (type === "personal") return;
  const held = type === "org_owner" ? owner_orgs : member_orgs;
  if (!held.some(({ id }) => id === org_id)) setActiveIdentity({ type: "personal" });
}

const myOrganizationsQuery = queryOptions({
  queryKey: ["my-organizations"],
  async queryFn({ signal }) {
    const organizations = await loadMyOrganizations();
    // A cancelled read may predate the founding of the organisation that is active by now.
    if (!signal.aborted) dropLostIdentity(organizations);
    return organizations;
  },
});

/** Reads them even while no screen shows them, so that the active identity follows a change. */
export async function reloadMyOrganizations() {
  await queryClient.cancelQueries(myOrganizationsQuery);
  await queryClient.prefetchQuery(myOrganizationsQuery);
}

/** The organisations that the user may act for. */
export function useMyOrganizations() {
  const query = useQuery(myOrganizationsQuery);
  return {
    ...(query.data ?? NONE),
    isKnown: query.data !== undefined,
    loading: query.isFetching,
    failed: query.isError,
    refresh: query.refetch,
  };
}
