/*
 * Reads the agreements and their acceptance counts, and switches a version on or off. Versions are
 * sorted by key, then by effective date with the newest first, then by language, which keeps the
 * versions of one agreement together. Counting and switching are done by database functions called
 * through rpc.
 */
import { consoleQuery } from "@/core/admin/consoleQuery";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

export type Agreement = Row<"legal_agreements">;

export const agreementsQuery = consoleQuery("*", ["agreements"], () =>
  unwrap(
    supabase
      .from("legal_agreements")
      .select()
      .order("agreement_key")
      .order("effective_date", { ascending: false })
      .order("language"),
  ),
);

export const acceptanceCountsQuery = consoleQuery("*", ["acceptance_counts"], () =>
  unwrap(supabase.rpc("agreement_acceptance_counts")),
);

/** Refused with "last_in_force" where that would stop the sale, unless it `stopsSale`. */
export const switchAgreement = (id: string, enabled: boolean, stopsSale: boolean) =>
  unwrap(supabase.rpc("switch_agreement", { p_id: id, p_enabled: enabled, p_stops_sale: stopsSale }));
