type Cell = string | number | null;

function csvField(cell: Cell) {
  if (typeof cell !== "string") return cell ?? "";
  // Users write some of the texts, and a spreadsheet would run one that begins like a formula.
  const text = /^\s*[=+\-@]|^[\t\r]/.test(cell) ? `'${cell}` : cell;
  return /[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}

export const toCsv = (lines: readonly (readonly Cell[])[]) =>
  new Blob(
    lines.map((cells) => `${cells.map(csvField).join(",")}\n`),
    { type: "text/csv;charset=utf-8;" },
  );
