import { PageSizes, PDFDocument, rgb } from "@cantoo/pdf-lib";
import type { Sheet } from "../../../wallet/xlsx.ts";
import { type Content, columnWidths } from "../content.ts";
import { createTypesetter, type Pen } from "./pdfText.ts";

const [PAGE_WIDTH, PAGE_HEIGHT] = PageSizes.A4;
const MARGIN = 56;
const TEXT_WIDTH = PAGE_WIDTH - 2 * MARGIN;
const LEADING = 1.55;
const CELL_PADDING = 5;
/** A heading or a table's header moves to the next page unless this much fits under it. */
const KEEP_TOGETHER = 70;

const INK = rgb(0.1, 0.1, 0.14);
const ACCENT = rgb(0.43, 0.26, 0.85);
const TINT = rgb(0.95, 0.93, 1);
const RULE = rgb(0.87, 0.87, 0.9);
const PENS = {
  title: { size: 24, color: INK },
  heading: { size: 14, color: ACCENT },
  body: { size: 11, color: INK },
  cell: { size: 9, color: INK },
  aside: { size: 9, color: rgb(0.42, 0.42, 0.48) },
};

/** Fills pages from top to bottom, beginning a new one whenever the next line would not fit. */
function createFlow(pdf: PDFDocument) {
  const type = createTypesetter(pdf);
  let page = type.addPage(PageSizes.A4);
  let y = PAGE_HEIGHT - MARGIN;

  /** Tells whether that took a new page. */
  function makeRoom(height: number) {
    if (y - height >= MARGIN) return false;
    page = type.addPage(PageSizes.A4);
    y = PAGE_HEIGHT - MARGIN;
    return true;
  }

  function paragraph(text: string, pen: Pen, gapBefore: number) {
    y -= gapBefore;
    for (const line of type.wrap(text, pen.size, TEXT_WIDTH)) {
      makeRoom(pen.size * LEADING);
      type.draw(page, line, MARGIN, y - pen.size, pen);
      y -= pen.size * LEADING;
    }
  }

  function table(sheet: Sheet) {
    const { size } = PENS.cell;
    const lineHeight = size * LEADING;
    let right = MARGIN;
    const columns = columnWidths(sheet, TEXT_WIDTH).map((width, index) => {
      right += width;
      const isFigure = typeof sheet.rows[0]?.[index] === "number";
      return { left: right - width + CELL_PADDING, width: width - 2 * CELL_PADDING, isFigure };
    });

    function row(cells: Sheet["rows"][number], isHeader = false) {
      const wrapped = columns.map(({ width }, index) => type.wrap(String(cells[index] ?? ""), size, width));
      const lineCount = Math.max(...wrapped.map((lines) => lines.length));
      const height = lineCount * lineHeight + 2 * CELL_PADDING;
      if (makeRoom(Math.min(height, KEEP_TOGETHER))) header();
      if (isHeader) page.drawRectangle({ x: MARGIN, y: y - height, width: TEXT_WIDTH, height, color: TINT });

      y -= CELL_PADDING;
      for (let lineIndex = 0; lineIndex < lineCount; lineIndex++) {
        if (makeRoom(lineHeight)) header();
        columns.forEach(({ left, width, isFigure }, index) => {
          const line = wrapped[index]?.[lineIndex] ?? "";
          const x = isFigure ? left + width - type.widthOf(line, size) : left;
          if (line) type.draw(page, line, x, y - size - 1, PENS.cell);
        });
        y -= lineHeight;
      }
      y -= CELL_PADDING;
      page.drawLine({ start: { x: MARGIN, y }, end: { x: right, y }, thickness: 0.5, color: RULE });
    }

    const titles = sheet.columns.map(({ title }) => title);
    const header = () => row(titles, true);

    y -= 8;
    makeRoom(KEEP_TOGETHER);
    header();
    for (const cells of sheet.rows) row(cells);
  }

  function numberPages() {
    pdf.getPages().forEach((each, index, pages) => {
      type.draw(each, `Zumi Chat  ·  ${index + 1} / ${pages.length}`, MARGIN, MARGIN / 2, PENS.aside);
    });
  }

  return { makeRoom, paragraph, table, numberPages };
}

export async function write({ title, byline, sections }: Content) {
  const pdf = await PDFDocument.create();
  pdf.setTitle(title);
  pdf.setCreator("Zumi Chat");

  const flow = createFlow(pdf);
  flow.paragraph(title, PENS.title, 0);
  flow.paragraph(byline, PENS.aside, 0);
  for (const { heading, paragraphs = [], table } of sections) {
    flow.makeRoom(2 * KEEP_TOGETHER);
    flow.paragraph(heading, PENS.heading, 20);
    for (const text of paragraphs) flow.paragraph(text, PENS.body, 5);
    if (table) flow.table(table);
  }
  flow.numberPages();
  return new Blob([new Uint8Array(await pdf.save())]);
}
