import type { PostgrestError } from "@supabase/supabase-js";
import type { Json } from "../../../supabase/database.types";
import { type Row, supabase, type TableName } from "../backend/client";

type Deletion = PromiseLike<{ data: boolean; error: null } | { data: null; error: PostgrestError }>;

/**
 * Deletes the row with that key, and tells whether it was still there. One that is gone has been deleted, by another
 * device or by a request whose reply was lost. One that its reader may not delete fails with "NO_ROWS".
 */
export function deleteRow<Table extends TableName>(table: Table, key: Partial<Row<Table>>): Deletion;
export function deleteRow(table: string, key: Record<string, Json>) {
  return supabase.rpc("delete_row", { p_table: table, p_key: key });
}
