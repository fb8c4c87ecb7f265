import { consoleQuery } from "@/core/admin/consoleQuery";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows, readAllRows } from "@/core/backend/rows";
import type { Edits } from "@/core/editing/draft";
import { saveEdits } from "@/core/editing/saveEdits";
import { requireAccount } from "../panelKit/data/api";
import { deleteRecord } from "../panelKit/data/deleteRecord";

export type SplitRule = Row<"business_revenue_splits">;
export type Division = Row<"country_division_owners">;

export const splitRulesQuery = consoleQuery("profit_split", ["split_rules"], () =>
  readAllRows(() => supabase.from("business_revenue_splits").select().order("business_key")),
);

export const saveSplitRule = (business_key: string, edits: Edits<SplitRule>) =>
  saveEdits("business_revenue_splits", { business_key }, edits);

export const saveProfitRatios = ({ edited, read }: Edits<Record<string, number>>) =>
  unwrap(supabase.rpc("save_profit_ratios", { p_ratios: edited, p_read: read }));

const divisions = () => supabase.from("country_division_owners");

export const divisionsQuery = consoleQuery("profit_split", ["divisions"], () =>
  unwrap(divisions().select().order("country_code")),
);

/** `present` is the country's division as the operator sees it, whose owner this replaces. */
export async function appointDivisionOwner(
  country_code: string,
  zumiNumber: string,
  present: Division | undefined,
) {
  const { user_id, zumi_number } = await requireAccount("profit_split", zumiNumber);
  const edited = { owner_user_id: user_id, owner_zumi_number: zumi_number, active: true };
  if (present) await saveEdits("country_division_owners", { country_code }, { edited, read: present });
  else await unwrap(divisions().insert({ country_code, ...edited }));
}

export const switchDivision = (code: string, active: boolean) =>
  changeRows(divisions().update({ active }).eq("country_code", code).select("country_code"));

export const deleteDivision = (code: string) =>
  deleteRecord("country_division_owners", { country_code: code });
