import { queryOptions } from "@tanstack/react-query";
import { type Row, supabase } from "../backend/client";
import { unwrap } from "../backend/outcome";
import { reloadQueries } from "../backend/queryClient";

/** A screen that opens again soon starts from what it knew. */
const KEPT_MS = 60_000;

type ConfigRow = Pick<Row<"admin_config">, "value_type" | "value_num" | "value_text" | "value_json">;

/** Null or missing means that the caller's default applies. */
export function decodeAdminConfigValue(row: ConfigRow) {
  switch (row.value_type) {
    case "number":
      return row.value_num;
    case "text":
      return row.value_text;
    case "json":
      return row.value_json;
    case "boolean":
      return row.value_text === "true";
    default:
      return null;
  }
}

async function readSettings(keys: string[]): Promise<Record<string, unknown>> {
  const rows = await unwrap(
    supabase
      .from("admin_config")
      .select("key, value_type, value_num, value_text, value_json")
      .in("key", keys),
  );
  return Object.fromEntries(rows.map((row) => [row.key, decodeAdminConfigValue(row)]));
}

const CONFIG_KEY = "admin_config";

export const adminConfigQuery = (keys: string[]) =>
  queryOptions({ queryKey: [CONFIG_KEY, ...keys], queryFn: () => readSettings(keys), gcTime: KEPT_MS });

/** For a refusal that tells of a new setting, whose own event may have been lost. */
export const reloadSettings = () => reloadQueries([CONFIG_KEY]);
