/*
 * Reads a user's nominations from the table in both directions and revokes one through a backend
 * call. The query's key carries the user id, so reloading after a revocation must use the same id.
 */
import { queryOptions, skipToken } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

export type Side = "sent" | "received";

async function readNominations(userId: string) {
  // Newest first, for whichever column is matched.
  const read = (column: "nominator_user_id" | "nominee_user_id") =>
    unwrap(
      supabase.from("vip_nominations").select().eq(column, userId).order("created_at", { ascending: false }),
    );
  // Both reads run at once, and if either fails the whole query fails.
  const [sent, received] = await Promise.all([read("nominator_user_id"), read("nominee_user_id")]);
  return { sent, received };
}

export const nominationsQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: ["vip-nominations", userId],
    queryFn: userId ? () => readNominations(userId) : skipToken,
  });

export const revokeNomination = (id: string) =>
  unwrap(callApi("vip-nomination-revoke", { nomination_id: id }));
