import {
  beginText,
  type Color,
  endText,
  moveText,
  type PDFDocument,
  PDFHexString,
  type PDFPage,
  PDFString,
  StandardFonts,
  setFillingColor,
  setFontAndSize,
  showText,
} from "@cantoo/pdf-lib";

/**
 * One of the East Asian fonts that the PDF standard names. A reader draws it with a Chinese face of its
 * own, so no font file has to be shipped or embedded. Every glyph is one em wide.
 */
function registerChineseFont({ context }: PDFDocument) {
  const descriptor = context.obj({
    Type: "FontDescriptor",
    FontName: "STSong-Light",
    Flags: 6,
    FontBBox: [-25, -254, 1000, 880],
    ItalicAngle: 0,
    Ascent: 880,
    Descent: -120,
    CapHeight: 880,
    StemV: 93,
  });
  const glyphs = context.obj({
    Type: "Font",
    Subtype: "CIDFontType0",
    BaseFont: "STSong-Light",
    CIDSystemInfo: { Registry: PDFString.of("Adobe"), Ordering: PDFString.of("GB1"), Supplement: 4 },
    FontDescriptor: context.register(descriptor),
    DW: 1000,
  });
  return context.register(
    context.obj({
      Type: "Font",
      Subtype: "Type0",
      BaseFont: "STSong-Light",
      Encoding: "UniGB-UCS2-H",
      DescendantFonts: [context.register(glyphs)],
    }),
  );
}

const IN_CHINESE_FONT = /^[\u0391-\u0451\u2010-\u22ff\u3000-\u30ff\u3400-\u9fff\uff01-\uffe5]$/;
/** A word, or any other character, with the punctuation that may not begin a line. */
const UNBREAKABLE = /(?:[!-\u024f]{1,24}|.)[,.;:，。、；：！？）”]?/gsu;

const ucs2 = (text: string) =>
  PDFHexString.of(Array.from(text, (char) => char.charCodeAt(0).toString(16).padStart(4, "0")).join(""));

export type Pen = { size: number; color: Color };

/** Sets Western text in Helvetica and Chinese in the reader's font. What neither has becomes "?". */
export function createTypesetter(pdf: PDFDocument) {
  const western = pdf.embedStandardFont(StandardFonts.Helvetica);
  const westernCharacters = new Set(western.getCharacterSet());
  const chinese = registerChineseFont(pdf);

  function runsOf(text: string) {
    const runs: { text: string; isChinese: boolean }[] = [];
    for (const char of text) {
      const isWestern = westernCharacters.has(char.codePointAt(0) ?? 0);
      const isChinese = !isWestern && IN_CHINESE_FONT.test(char);
      const shown = isWestern || isChinese ? char : "?";
      const last = runs.at(-1);
      if (last?.isChinese === isChinese) last.text += shown;
      else runs.push({ text: shown, isChinese });
    }
    return runs;
  }

  // Letter by letter: the font would measure a whole text with kerning, which is not drawn.
  const widthOf = (text: string, size: number) =>
    runsOf(text)
      .flatMap((run) =>
        Array.from(run.text, (char) => (run.isChinese ? size : western.widthOfTextAtSize(char, size))),
      )
      .reduce((sum, width) => sum + width, 0);

  function wrap(text: string, size: number, maxWidth: number) {
    const lines: string[] = [];
    let line = "";
    let width = 0;
    const pieces = (text.replace(/[\s\p{Cc}]+/gu, " ").match(UNBREAKABLE) ?? []).flatMap((piece) =>
      widthOf(piece, size) > maxWidth ? [...piece] : piece,
    );
    for (const piece of pieces) {
      const pieceWidth = widthOf(piece, size);
      if (width + pieceWidth > maxWidth && piece !== " ") {
        lines.push(line);
        [line, width] = ["", 0];
      }
      line += piece;
      width += pieceWidth;
    }
    return [...lines, line];
  }

  function addPage(size: [number, number]) {
    const page = pdf.addPage(size);
    page.node.setFontDictionary(pdf.context.obj("Western"), western.ref);
    page.node.setFontDictionary(pdf.context.obj("Chinese"), chinese);
    return page;
  }

  function draw(page: PDFPage, line: string, x: number, y: number, { size, color }: Pen) {
    const runs = runsOf(line).flatMap(({ text, isChinese }) => [
      setFontAndSize(isChinese ? "Chinese" : "Western", size),
      showText(isChinese ? ucs2(text) : western.encodeText(text)),
    ]);
    page.pushOperators(beginText(), setFillingColor(color), moveText(x, y), ...runs, endText());
  }

  return { addPage, widthOf, wrap, draw };
}
