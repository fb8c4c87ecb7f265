import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows } from "@/core/backend/rows";
import { consoleQuery } from "../panelKit/data/consoleQuery";

export type Agreement = Row<"legal_agreements">;

export const agreementsQuery = consoleQuery(["agreements"], () =>
  unwrap(
    supabase
      .from("legal_agreements")
      .select()
      .order("agreement_key")
      .order("effective_date", { ascending: false })
      .order("language"),
  ),
);

export function isLastInForce(agreement: Agreement, all: Agreement[]): boolean {
  const today = new Date().toISOString().slice(0, 10);
  const inForce = all.filter(
    (one) => one.agreement_key === agreement.agreement_key && one.enabled && one.effective_date <= today,
  );
  return inForce.length === 1 && inForce[0]?.id === agreement.id;
}

export const acceptanceCountsQuery = consoleQuery(["acceptance_counts"], () =>
  unwrap(supabase.rpc("agreement_acceptance_counts")),
);

export const switchAgreement = (id: string, enabled: boolean) =>
  changeRows(supabase.from("legal_agreements").update({ enabled }).eq("id", id).select("id"));
