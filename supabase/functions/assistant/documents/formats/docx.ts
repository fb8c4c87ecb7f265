import { Document, HeadingLevel, Packer, Paragraph, Table, TableCell, TableRow, TextRun } from "docx";
import type { Sheet } from "../../../wallet/xlsx.ts";
import { type Content, columnWidths } from "../content.ts";

/** Of an A4 page between its margins, in twentieths of a point. */
const TEXT_WIDTH = 9026;
const FONT = { ascii: "Calibri", hAnsi: "Calibri", eastAsia: "Microsoft YaHei" };

/** Other users write some of these texts, and one control character would make the XML unreadable. */
const run = (text: string, bold = false) =>
  new TextRun({ text: text.replace(/[\p{Cc}\uFFFE\uFFFF]/gu, " "), bold });

function tableOf(sheet: Sheet) {
  const rowOf = (cells: Sheet["rows"][number], isHeader: boolean) =>
    new TableRow({
      tableHeader: isHeader,
      children: cells.map((cell) => {
        const alignment = typeof cell === "number" ? "right" : "left";
        return new TableCell({
          children: [new Paragraph({ alignment, children: [run(String(cell ?? ""), isHeader)] })],
          ...(isHeader && { shading: { fill: "F1EDFE" } }),
        });
      }),
    });
  const titles = sheet.columns.map(({ title }) => title);

  return new Table({
    layout: "fixed",
    width: { size: TEXT_WIDTH, type: "dxa" },
    columnWidths: columnWidths(sheet, TEXT_WIDTH).map(Math.round),
    margins: { top: 40, bottom: 40, left: 80, right: 80 },
    rows: [rowOf(titles, true), ...sheet.rows.map((cells) => rowOf(cells, false))],
  });
}

export function write({ title, byline, sections }: Content) {
  const paragraphOf = (text: string) => new Paragraph({ children: [run(text)], spacing: { after: 140 } });
  const children = [
    new Paragraph({ heading: HeadingLevel.TITLE, text: title }),
    paragraphOf(byline),
    ...sections.flatMap(({ heading, paragraphs = [], table }) => [
      new Paragraph({ heading: HeadingLevel.HEADING_1, text: heading, spacing: { before: 320, after: 120 } }),
      ...paragraphs.map(paragraphOf),
      ...(table ? [tableOf(table)] : []),
    ]),
  ];
  return Packer.toBlob(
    new Document({
      title,
      creator: "Zumi Chat",
      styles: { default: { document: { run: { font: FONT, size: 21 } } } },
      sections: [{ children }],
    }),
  );
}
