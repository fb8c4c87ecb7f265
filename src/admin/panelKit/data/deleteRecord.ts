import { adminFailure } from "@/core/admin/adminFailure";
import type { Row, TableName } from "@/core/backend/client";
import { failureCode } from "@/core/backend/failureCode";
import { refusal, unwrap } from "@/core/backend/outcome";
import { deleteRow } from "@/core/editing/deleteRow";

/** Deletes a row that only operators read. */
export async function deleteRecord<Table extends TableName>(table: Table, key: Partial<Row<Table>>) {
  if (await unwrap(deleteRow(table, key))) return;
  // It is gone, unless the operator's session has ended and finds nothing any more.
  const failure = await adminFailure(refusal("NO_ROWS"));
  if (failureCode(failure) === "no_session") throw failure;
}
