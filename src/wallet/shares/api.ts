/*
 * Asks for the split rules without a filter, so one cached answer serves whichever business a
 * caller picks.
 */
import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

export const splitRulesQuery = queryOptions({
  queryKey: ["split_rules"],
  queryFn: () =>
    unwrap(supabase.from("business_revenue_splits").select("business_key, split_config, ecosystem_ratio")),
});
