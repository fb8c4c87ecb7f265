import { type Sheet, toXlsx } from "../../../wallet/xlsx.ts";
import type { Content } from "../content.ts";

/** Headings in the first column, and what stands under them beside it. */
function outlineOf({ title, byline, sections }: Content): Sheet {
  return {
    columns: [
      { title, width: 32 },
      { title: byline, width: 24 },
    ],
    rows: sections.flatMap(({ heading, paragraphs = [], table }) => {
      const tableRows = table ? [table.columns.map((column) => column.title), ...table.rows] : [];
      const lines = [...paragraphs.map((paragraph) => [paragraph]), ...tableRows];
      return lines.map((line, index) => [index === 0 ? heading : null, ...line]);
    }),
  };
}

export const write = (content: Content) => toXlsx(content.sheet ?? outlineOf(content));
