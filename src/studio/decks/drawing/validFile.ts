import { strFromU8, strToU8, unzipSync, zipSync } from "fflate";

const EMPTY_TEXT = `<p:txBody><a:bodyPr/><a:lstStyle/><a:p><a:endParaRPr lang="en-US"/></a:p></p:txBody>`;

/**
 * What the presentation writer gets wrong in any part, and what takes its place. Some of it makes Office refuse the
 * file, and the rest makes some versions offer to repair it.
 */
const MENDS: [wrong: RegExp, right: string][] = [
  // The format allows control characters and signs that are none nowhere, and a language model may write one.
  [/[^\P{Cc}\t\n\r]|[\uFFFE\uFFFF]/gu, ""],
  // A paragraph's properties, repeated before each of its runs. They are allowed only at the start, and a reader that
  // goes on takes the last, which lack the bullet.
  [/<\/a:r><a:pPr.*?<\/a:pPr>/gs, "</a:r>"],
  // A shape without a text, and an outline that is none.
  [/<\/p:spPr><\/p:sp>/g, `</p:spPr>${EMPTY_TEXT}</p:sp>`],
  [/<a:ln\b[^>]*(?:\/>|><\/a:ln>)/g, ""],
  // A background that does not say that it has no effects.
  [/<\/a:solidFill><\/p:bgPr>/g, "</a:solidFill><a:effectLst/></p:bgPr>"],
  [/"image\/jpg"/g, '"image/jpeg"'],
  // Speaker notes that begin in Arabic or Hebrew: the writer sets all of them from left to right.
  [
    /<a:p>(?=<a:r><a:rPr[^>]*\/><a:t>[^\p{L}<]*[\p{Script=Arabic}\p{Script=Hebrew}])/gu,
    '<a:p><a:pPr algn="r" rtl="1"/>',
  ],
  // The slides before their notes' master. The writer has seen a warning with the right order, but of its own master,
  // which is mended below.
  [/(<p:sldIdLst>.*<\/p:sldIdLst>)(<p:notesMasterIdLst>.*<\/p:notesMasterIdLst>)/s, "$2$1"],
];

const CONTENT_TYPES = "[Content_Types].xml";
const NOTES_MASTER = "ppt/notesMasters/notesMaster1.xml";
const NOTES_MASTER_LINKS = "ppt/notesMasters/_rels/notesMaster1.xml.rels";

/** Gives a note's placeholders the places that they have in the notes master, which then needs none itself. */
const placeNotes = (notes: string, master: string) =>
  notes.replace(/(<p:ph type="(\w+)"[^>]*\/><\/p:nvPr><\/p:nvSpPr>)<p:spPr\/>/g, (whole, head, type) => {
    const [, place] =
      new RegExp(`<p:ph type="${type}".*?<p:spPr>(<a:xfrm>.*?</a:xfrm>)`, "s").exec(master) ?? [];
    return place ? `${head}<p:spPr>${place}</p:spPr>` : whole;
  });

/** Mends what the presentation writer gets wrong, so that Office opens the file without a question. */
export function validFile(presentation: ArrayBuffer) {
  const isPart = ({ name }: { name: string }) => !name.endsWith("/");
  const parts = unzipSync(new Uint8Array(presentation), { filter: isPart });
  const change = (name: string, mend: (xml: string) => string) => {
    const part = parts[name];
    if (part) parts[name] = strToU8(mend(strFromU8(part)));
  };
  const master = strFromU8(parts[NOTES_MASTER] ?? new Uint8Array());

  for (const name of Object.keys(parts).filter((name) => name.endsWith(".xml"))) {
    change(name, (xml) => MENDS.reduce((mended, [wrong, right]) => mended.replace(wrong, right), xml));
    if (name.startsWith("ppt/notesSlides/")) change(name, (notes) => placeNotes(notes, master));
  }
  change(NOTES_MASTER, (xml) => xml.replace(/<p:sp>.*?<\/p:sp>/gs, ""));
  // Each master has a theme of its own.
  parts["ppt/theme/theme2.xml"] = parts["ppt/theme/theme1.xml"] ?? new Uint8Array();
  change(NOTES_MASTER_LINKS, (links) => links.replace("theme1.xml", "theme2.xml"));
  change(CONTENT_TYPES, (types) =>
    types
      .replace(/<Override [^>]*theme1\.xml[^>]*>/, (theme) => theme + theme.replace("theme1", "theme2"))
      .replace(/<Override PartName="\/([^"]+)"[^>]*>/g, (declared, name) => (parts[name] ? declared : "")),
  );
  return zipSync(parts);
}
