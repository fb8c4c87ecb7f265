/*
 * Builds a CSV Blob from a titled table. Titles and data pass through the same field writer; the
 * column widths are ignored, as CSV cannot hold them.
 */
import { withoutFormula } from "../_shared/catalogues/spreadsheetText.ts";

export type Cell = string | number | null;
export type Sheet = { columns: { title: string; width: number }[]; rows: Cell[][] };

/** Without it, Excel reads Chinese text in a legacy encoding. */
const BYTE_ORDER_MARK = "\uFEFF";

function csvField(cell: Cell) {
  // Numbers stay unquoted and null becomes an empty field, while 0 survives.
  if (typeof cell !== "string") return cell ?? "";
  const text = withoutFormula(cell);
  return `"${text.replaceAll('"', '""')}"`;
}

export function toCsv({ columns, rows }: Sheet) {
  const lines = [columns.map(({ title }) => title), ...rows].map(
    (row) => `${row.map(csvField).join(",")}\r\n`,
  );
  return new Blob([BYTE_ORDER_MARK, ...lines], { type: "text/csv;charset=utf-8" });
}
