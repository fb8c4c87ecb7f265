export type Cell = string | number | null;

/** Without it, Excel reads Chinese text in a legacy encoding. */
const BYTE_ORDER_MARK = "\uFEFF";

/** Users write the texts of an export, and a spreadsheet would run one that begins like a formula. */
const withoutFormula = (text: string) => (/^\s*[=+\-@]|^[\t\r]/.test(text) ? `'${text}` : text);

function csvField(cell: Cell) {
  if (typeof cell !== "string") return cell ?? "";
  const text = withoutFormula(cell);
  return /[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}

export const toCsv = (lines: readonly (readonly Cell[])[]) =>
  new Blob([BYTE_ORDER_MARK, ...lines.map((cells) => `${cells.map(csvField).join(",")}\n`)], {
    type: "text/csv;charset=utf-8;",
  });
