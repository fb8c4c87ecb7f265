// Written here because write-excel-file zips in worker threads, which do not fit into a hosted function.
import { strToU8, zipSync } from "fflate/browser";
import type { Cell } from "../_shared/catalogues/csv.ts";

export type Sheet = { columns: { title: string; width: number }[]; rows: Cell[][] };

const SCHEMAS = "http://schemas.openxmlformats.org";
const MAIN = `xmlns="${SCHEMAS}/spreadsheetml/2006/main"`;
const RELATION = `${SCHEMAS}/officeDocument/2006/relationships`;
const TYPE = "application/vnd.openxmlformats-officedocument.spreadsheetml";

/** The places of the two cell formats in the styles below. */
const STYLE = { plain: 0, bold: 1 };

/**
 * Each key is used twice: as the Id and as the end of the Type address. So "worksheet" is also
 * what r:id in workbook.xml points to, and renaming the key breaks both.
 */
function relations(targets: Record<string, string>) {
  const links = Object.entries(targets).map(
    ([kind, target]) => `<Relationship Id="${kind}" Type="${RELATION}/${kind}" Target="${target}"/>`,
  );
  return `<Relationships xmlns="${SCHEMAS}/package/2006/relationships">${links.join("")}</Relationships>`;
}

/**
 * The parts that are the same in every workbook. A target is resolved from the folder of the part
 * that owns the relations, so "worksheets/sheet1.xml" means xl/worksheets/sheet1.xml.
 */
const FIXED_FILES = {
  "[Content_Types].xml": `<Types xmlns="${SCHEMAS}/package/2006/content-types">
    <Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/>
    <Override PartName="/xl/workbook.xml" ContentType="${TYPE}.sheet.main+xml"/>
    <Override PartName="/xl/styles.xml" ContentType="${TYPE}.styles+xml"/>
    <Override PartName="/xl/worksheets/sheet1.xml" ContentType="${TYPE}.worksheet+xml"/></Types>`,
  "_rels/.rels": relations({ officeDocument: "xl/workbook.xml" }),
  "xl/_rels/workbook.xml.rels": relations({ worksheet: "worksheets/sheet1.xml", styles: "styles.xml" }),
  "xl/workbook.xml": `<workbook ${MAIN} xmlns:r="${RELATION}">
    <sheets><sheet name="Sheet1" sheetId="1" r:id="worksheet"/></sheets></workbook>`,
  "xl/styles.xml": `<styleSheet ${MAIN}>
    <fonts><font><sz val="11"/></font><font><b/><sz val="11"/></font></fonts>
    <fills><fill><patternFill patternType="none"/></fill></fills><borders><border/></borders>
    <cellXfs><xf fontId="0"/><xf fontId="1" applyFont="1"/></cellXfs></styleSheet>`,
};

/** Other users write some of these texts, and one control character would make the XML unreadable. */
const escaped = (text: string) =>
  text.replace(/[^\P{Cc}\t\n]|[\uFFFE\uFFFF]/gu, " ").replace(/[&<>]/g, (sign) => `&#${sign.charCodeAt(0)};`);

/**
 * Counts from 0 in letters that have no zero, hence the "- 1". Index 25 gives Z; 26 gives
 * columnName(0) + "A", which is AA; 702 gives AAA.
 */
const columnName = (index: number): string =>
  index < 0 ? "" : columnName(Math.floor(index / 26) - 1) + String.fromCharCode(65 + (index % 26));

/** A text is stored as a text cell, which is never run as a formula. */
function rowXml(cells: Cell[], index: number) {
  // Row 0 is bold because toXlsx puts the titles there.
  const style = index === 0 ? STYLE.bold : STYLE.plain;
  const xml = cells.map((cell, column) => {
    // An empty cell can be left out because the others carry their own address: ["a", null, 3] at
    // index 1 is written as A2 and C2.
    if (cell === null) return "";
    const opening = `<c r="${columnName(column)}${index + 1}" s="${style}"`;
    return typeof cell === "number"
      ? `${opening}><v>${cell}</v></c>`
      : `${opening} t="inlineStr"><is><t xml:space="preserve">${escaped(cell)}</t></is></c>`;
  });
  return `<row r="${index + 1}">${xml.join("")}</row>`;
}

export function toXlsx({ columns, rows }: Sheet) {
  // Column numbers start at 1 here, and an equal min and max make the entry cover a single column.
  const widths = columns.map(
    ({ width }, index) => `<col min="${index + 1}" max="${index + 1}" width="${width}" customWidth="1"/>`,
  );
  // The format fixes the order of these elements: sheetViews, cols, sheetData. The pane keeps row
  // 1 in view, so scrolling starts at A2.
  const sheet = `<worksheet ${MAIN}>
    <sheetViews><sheetView workbookViewId="0"><pane ySplit="1" topLeftCell="A2" state="frozen"/></sheetView></sheetViews>
    <cols>${widths.join("")}</cols>
    <sheetData>${[columns.map(({ title }) => title), ...rows].map(rowXml).join("")}</sheetData></worksheet>`;

  // This path must match the one in the content types and in the workbook's relations, or the
  // sheet is not found.
  const files = Object.entries({ ...FIXED_FILES, "xl/worksheets/sheet1.xml": sheet });
  // Level 1 trades a larger file for less processor time.
  const zipped = zipSync(Object.fromEntries(files.map(([name, xml]) => [name, strToU8(xml)])), { level: 1 });
  return new Blob([new Uint8Array(zipped)], { type: `${TYPE}.sheet` });
}
