/*
 * Writes rows of cells as a CSV blob, one line each.
 */
import { withoutFormula } from "../../../../supabase/functions/_shared/catalogues/spreadsheetText";

type Cell = string | number | null;

function csvField(cell: Cell) {
  if (typeof cell !== "string") return cell ?? "";
  // Comes before the quoting, which must see the final text. Numbers skip both, so -5 stays -5.
  const text = withoutFormula(cell);
  return /[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}

export const toCsv = (lines: readonly (readonly Cell[])[]) =>
  new Blob(
    lines.map((cells) => `${cells.map(csvField).join(",")}\n`),
    { type: "text/csv;charset=utf-8;" },
  );
