import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows } from "@/core/backend/rows";

const NO_NUMBERS = { benefit_zumi_number: null, numbers_held_count: 0 };

async function readNumbers(userId: string | null) {
  if (!userId) return NO_NUMBERS;
  return unwrap(
    supabase.from("users").select("benefit_zumi_number, numbers_held_count").eq("user_id", userId).single(),
  );
}

export const numberSummaryQuery = (userId: string | null) =>
  queryOptions({ queryKey: ["number-summary", userId], queryFn: () => readNumbers(userId) });

export const saveDisplayName = (userId: string, name: string) =>
  changeRows(
    supabase.from("user_profiles").update({ display_name: name }).eq("user_id", userId).select("user_id"),
  );
