/*
 * Checks textOfFile on small files that are built in memory, from PDF operators, bare XML in a
 * zip, or a library's own output. Each is made to hit one rule of the reader: how the kind of file
 * is told, what is left out of the text, and where reading stops. The limits on pages, rows and
 * unzipped size are tested by their effect, so changing one of them means changing the numbers
 * here.
 */
import { beginText, endText, moveText, PDFDocument, setFontAndSize, showText } from "@cantoo/pdf-lib";
import { Document, Packer, Paragraph } from "docx";
import { strToU8, zipSync } from "fflate";
import { expect, test } from "vitest";
import { textOfFile } from "./sourceText.ts";

test("a PDF from Chrome, which places each letter by itself, is read in words", async () => {
  const pdf = await PDFDocument.create();
  // A producer that begins with "Skia/PDF" is what makes the reader drop the line breaks between
  // letters.
  pdf.setProducer("Skia/PDF m141");
  const page = pdf.addPage();
  const font = await pdf.embedFont("Helvetica");
  // Each letter is shown by its own operator. The space is one of them, so it survives when the
  // breaks are removed.
  const letters = [..."Green tea"].flatMap((letter) => [showText(font.encodeText(letter)), moveText(9, 0)]);
  const name = page.node.newFontDictionary("F", font.ref);
  page.pushOperators(beginText(), setFontAndSize(name, 12), ...letters, endText());
  expect(await textOfFile(await pdf.save())).toBe("Green tea");
});

test("a Word file is read as it is seen: without deleted words, codes and the copies of its text boxes", async () => {
  const said = (words: string) => `<w:r><w:t xml:space="preserve">${words}</w:t></w:r>`;
  const twice = (content: string) =>
    `<mc:AlternateContent><mc:Choice>${content}</mc:Choice><mc:Fallback>${content}</mc:Fallback></mc:AlternateContent>`;
  // A box within a box gives nested Fallback parts, where reading may go on only behind the last
  // end.
  const box = (content: string) => twice(`<w:txbxContent><w:p>${content}</w:p></w:txbxContent>`);
  const document = `<w:p><w:pPr/>${said("Price")}<w:r><w:tab/></w:r><w:del><w:r><w:delText>100</w:delText></w:r></w:del>${said("80")}
    <w:r><w:br/><w:instrText> HYPERLINK "https://shop.example" </w:instrText></w:r>${said("Our shop")}</w:p>
    ${box(said("Sale") + box(said("now")))}<w:p>${said("Open daily")}</w:p>`;
  // "now" is followed by two breaks, the ends of the inner and the outer paragraph. The spaces
  // between the tags of the fixture do not count, as only text in w:t is kept.
  expect(await textOfFile(zipSync({ "word/document.xml": strToU8(document) }))).toBe(
    "Price\t80\nOur shop\nSalenow\n\nOpen daily\n",
  );
});

test("the words of a PDF, a DOCX, an XLSX and a plain file are read, and nothing of a binary one", async () => {
  const pdf = await PDFDocument.create();
  pdf.addPage().drawText("Sales rose");
  expect(await textOfFile(await pdf.save())).toBe("Sales rose");
  // With the first page that makes 25, one more than is read.
  for (let page = 0; page < 24; page++) pdf.addPage();
  expect(await textOfFile(await pdf.save())).toBe("Sales rose […]");

  const docx = await Packer.toBuffer(
    new Document({ sections: [{ children: [new Paragraph("茶 & cake")] }] }),
  );
  expect(await textOfFile(docx)).toContain("茶 & cake");

  // Sheet 2 is packed first to show that sheets are sorted by name. The cell with t="s" holds the
  // index 1 and so means "Summer", and the formula is dropped in favour of its value 42.
  const xlsx = zipSync({
    "xl/sharedStrings.xml": strToU8("<sst><si><t>Spring</t></si><si><t>Summer</t></si></sst>"),
    "xl/worksheets/sheet2.xml": strToU8("<row><c><v>7</v></c></row>"),
    "xl/worksheets/sheet1.xml": strToU8('<row><c t="s"><v>1</v></c><c><f>6*7</f><v>42</v></c></row>'),
  });
  expect(await textOfFile(xlsx)).toBe("Summer, 42\n\n\n7\n");
  // The shared texts unzip to 6 MiB, above the limit of 4, so the whole workbook counts as
  // unreadable, although its sheet is small and holds a figure.
  const endless = zipSync({
    "xl/sharedStrings.xml": strToU8(`<sst><si><t>${"tea".repeat(2 ** 21)}</t></si></sst>`),
    "xl/worksheets/sheet1.xml": strToU8('<row><c t="s"><v>0</v></c><c><v>42</v></c></row>'),
  });
  expect(await textOfFile(endless)).toBe("");
  // The closing tag behind the rows is a piece of its own when the sheet is split: 500 rows give
  // 501 pieces and count as complete, 501 rows give 502 and get the mark.
  const sheetOf = (rows: number) =>
    zipSync({
      "xl/worksheets/sheet1.xml": strToU8(`${"<row><c><v>7</v></c></row>".repeat(rows)}</sheetData>`),
    });
  expect(await textOfFile(sheetOf(500))).toMatch(/7$/);
  expect(await textOfFile(sheetOf(501))).toMatch(/7 \[…\]$/);

  expect(await textOfFile(strToU8("a,b"))).toBe("a,b");
  expect(await textOfFile(new Uint8Array([0xd0, 0xcf, 0, 1]))).toBe("");
});
