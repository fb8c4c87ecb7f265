import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

const MOVEMENTS_READ = 200;

/** The row rule shows only the reader's own movements. */
export const movementsQuery = queryOptions({
  queryKey: ["points-ledger"],
  queryFn: () =>
    unwrap(
      supabase.from("points_ledger").select().order("created_at", { ascending: false }).limit(MOVEMENTS_READ),
    ),
});
