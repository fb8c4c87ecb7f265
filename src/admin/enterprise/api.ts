/*
 * Finds which enterprise the signed-in user administers and builds the queries and the request
 * deed that work on its id. The id comes from the admin_roles table: enterpriseIdQuery holds it
 * and warms the name and module queries, while enterpriseQuery reads it afresh in the check that
 * it hands to consoleQuery. Module rows pass through modulesOf before a caller sees them.
 */
import { queryOptions } from "@tanstack/react-query";
import { consoleQuery } from "@/core/admin/consoleQuery";
import { currentUserId } from "@/core/auth/session";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { queryClient } from "@/core/backend/queryClient";
import { defineDeed } from "@/core/deeds/defineDeed";
import { readPerson } from "@/core/identity/people";
import { modulesOf } from "./modules";

/** The user id of the enterprise account that the user administers, or null. */
async function readEnterpriseId(): Promise<string | null> {
  const userId = await currentUserId();
  if (!userId) return null;
  // Revoked grants and grants without a scope are left out. Of several live grants the one given
  // first wins; without limit(1) a second row would make maybeSingle fail. No row gives null.
  const grant = await unwrap(
    supabase
      .from("admin_roles")
      .select("scope_id")
      .eq("user_id", userId)
      .eq("tier", "enterprise")
      .is("revoked_at", null)
      .not("scope_id", "is", null)
      .order("granted_at")
      .limit(1)
      .maybeSingle(),
  );
  return grant?.scope_id ?? null;
}

export const enterpriseIdQuery = queryOptions({
  queryKey: ["administered-enterprise"],
  async queryFn() {
    const enterpriseId = await readEnterpriseId();
    // The console's first page shows them, and asks before it is drawn.
    if (enterpriseId) {
      // Neither read is awaited, so the id is returned at once, and prefetchQuery does not throw,
      // so a failure there cannot fail this query.
      void queryClient.prefetchQuery(modulesQuery(enterpriseId));
      void queryClient.prefetchQuery(enterpriseNameQuery(enterpriseId));
    }
    return enterpriseId;
  },
  gcTime: 0,
});

/** A read of the console of an enterprise, which closes once the grant for it is gone. */
export const enterpriseQuery = <Data>(name: string, enterpriseId: string, read: () => Promise<Data>) =>
  consoleQuery(
    async () => {
      const administered = await readEnterpriseId();
      // Observers of enterpriseIdQuery thereby learn of a revoked or changed grant as well, not
      // just the query that ran the check.
      queryClient.setQueryData(enterpriseIdQuery.queryKey, administered);
      return administered === enterpriseId;
    },
    [name, enterpriseId],
    read,
  );

export const enterpriseNameQuery = (enterpriseId: string) =>
  queryOptions({
    queryKey: ["enterprise-name", enterpriseId],
    queryFn: async () => (await readPerson(enterpriseId))?.display_name ?? null,
  });

const modules = () => supabase.from("enterprise_business_modules");

export const modulesQuery = (enterpriseId: string) =>
  enterpriseQuery("enterprise_modules", enterpriseId, async () =>
    modulesOf(await unwrap(modules().select("module_type, status").eq("enterprise_id", enterpriseId))),
  );

export const moduleRequest = defineDeed("module-request", (enterprise_id: string) => ({
  subject: enterprise_id,
  // A new row starts as pending_approval, which modulesOf reports as pending unless another row
  // for the same module is active.
  act: (module_type: string, id) =>
    unwrap(modules().insert({ id, enterprise_id, module_type, status: "pending_approval" })),
}));
