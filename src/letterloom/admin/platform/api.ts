/*
 * Reads the letterloom settings, sorted by key, for the pricing editor.
 */
import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

/**
 * Follows the selected columns: one added to the select appears here too.
 */
export type ConfigRow = Awaited<ReturnType<typeof readConfig>>[number];

const readConfig = () =>
  unwrap(
    supabase
      .from("admin_config")
      .select("key, value_num, description_cn, description_en, unit")
      .eq("category", "letterloom")
      .order("key"),
  );

/**
 * The form reloads by this key after a save.
 */
export const letterloomConfigQuery = queryOptions({
  queryKey: ["letterloom", "config"],
  queryFn: readConfig,
  gcTime: 0,
});
