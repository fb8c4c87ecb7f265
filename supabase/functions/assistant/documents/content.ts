import type { Context } from "../../_shared/serverFunction.ts";
import type { Sheet } from "../../wallet/xlsx.ts";

export type Language = "en" | "zh";
export type Text = Record<Language, string>;

/** What a document says, whichever format it is written in. */
export type Content = {
  title: string;
  /** When and for whom it was written. */
  byline: string;
  sections: Section[];
  /** What a spreadsheet holds in place of the sections. */
  sheet?: Sheet;
};

export type Section = { heading: string; paragraphs?: string[]; table?: Sheet };

/** Everything that a kind of document may draw on. `client` is under the caller's own row rules. */
export type Sources = { client: ReturnType<Context["asCaller"]>; t(text: Text): string };

export type DocumentKind = {
  title: Text;
  compose(sources: Sources): Promise<Pick<Content, "sections" | "sheet">>;
};

/** A document whose text is the same for everyone. */
export function fixedDocument(title: Text, sections: { heading: Text; paragraphs: Text[] }[]): DocumentKind {
  return {
    title,
    compose: async ({ t }) => ({
      sections: sections.map(({ heading, paragraphs }) => ({
        heading: t(heading),
        paragraphs: paragraphs.map(t),
      })),
    }),
  };
}

/** "2030-01-31 08:15", in UTC. */
export const minuteOf = (time: string | Date) => new Date(time).toISOString().slice(0, 16).replace("T", " ");

export const TIME_COLUMN = { en: "Time (UTC)", zh: "时间（UTC）" };

/** Each column's part of a page's width. */
export function columnWidths({ columns }: Sheet, pageWidth: number) {
  const total = columns.reduce((sum, { width }) => sum + width, 0);
  return columns.map(({ width }) => (width / total) * pageWidth);
}
