import type { Json } from "../../../supabase/database.types";
import { type Row, supabase, type TableName } from "../backend/client";
import { unwrap } from "../backend/outcome";
import type { Edits } from "./draft";

type Columns = Record<string, Json>;

/**
 * Stores the edited columns of one row. Refused with "changed_meanwhile" when someone else has changed one of them
 * since it was read.
 */
export function saveEdits<Table extends TableName>(
  table: Table,
  key: Partial<Row<Table>>,
  edits: Edits<Row<Table>>,
): Promise<void>;
export async function saveEdits(table: string, key: Columns, { edited, read }: Edits<Columns>) {
  if (Object.keys(edited).length === 0) return;
  await unwrap(supabase.rpc("save_edits", { p_table: table, p_key: key, p_edits: edited, p_read: read }));
}
