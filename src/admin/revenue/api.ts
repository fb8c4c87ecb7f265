import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows, readAllRows } from "@/core/backend/rows";
import { requireAccount } from "../panelKit/data/api";
import { consoleQuery } from "../panelKit/data/consoleQuery";

export type SplitRule = Row<"business_revenue_splits">;
export type Division = Row<"country_division_owners">;

export const splitRulesQuery = consoleQuery(["split_rules"], () =>
  readAllRows(() => supabase.from("business_revenue_splits").select().order("business_key")),
);

export const saveSplitRule = (
  businessKey: string,
  rule: Pick<SplitRule, "split_config" | "ecosystem_ratio" | "active">,
) =>
  changeRows(
    supabase
      .from("business_revenue_splits")
      .update(rule)
      .eq("business_key", businessKey)
      .select("business_key"),
  );

export const saveProfitRatios = (ratios: Partial<Record<string, number>>) =>
  unwrap(supabase.rpc("save_profit_ratios", { p_ratios: ratios }));

const divisions = () => supabase.from("country_division_owners");

export const divisionsQuery = consoleQuery(["divisions"], () =>
  unwrap(divisions().select().order("country_code")),
);

export async function appointDivisionOwner(country_code: string, zumiNumber: string) {
  const { user_id, zumi_number } = await requireAccount(zumiNumber);
  await unwrap(
    divisions().upsert({
      country_code,
      owner_user_id: user_id,
      owner_zumi_number: zumi_number,
      active: true,
    }),
  );
}

export const switchDivision = (code: string, active: boolean) =>
  changeRows(divisions().update({ active }).eq("country_code", code).select("country_code"));

export const deleteDivision = (code: string) =>
  changeRows(divisions().delete().eq("country_code", code).select("country_code"));
