import { decodeText } from "../../_shared/catalogues/decodeText.ts";
import { clipText } from "../../_shared/clipText.ts";
import { fetchMedia } from "../../_shared/files/fetchMedia.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import type { Attachment } from "../images/generatedImages.ts";

// A hosted function has little time and memory, and a prompt is paid by its length.
const MOST_FILES = 5;
const MOST_FILE_BYTES = 20 * 1024 * 1024;
const MOST_UNZIPPED_BYTES = 4 * 1024 * 1024;
const MOST_PAGES = 24;
/** Of each sheet. */
const MOST_ROWS = 500;
/** Of all files together, as they stand in the prompt, which takes little more. */
const LONGEST_TEXT = 48_000;

/** Ends the text of a document that has more pages or rows. */
const GOES_ON = " […]";

const decode = (bytes: Uint8Array | undefined) => new TextDecoder().decode(bytes);

const ENTITIES: Record<string, string> = { lt: "<", gt: ">", amp: "&", quot: '"', apos: "'" };
const withoutTags = (xml: string) =>
  xml.replace(/<[^<>]*>/g, "").replace(/&(\w+);/g, (entity, name: string) => ENTITIES[name] ?? entity);

/** A sheet's cells hold either their value or its place among the texts that all sheets share. */
function sheetText(rows: string[], shared: string[]) {
  const cellText = (cell: string) => {
    const value = withoutTags(cell.replace(/<f[ >][^<]*<\/f>/, "")).trim();
    return cell.includes(' t="s"') ? shared[Number(value)] : value;
  };
  return rows
    .slice(0, MOST_ROWS)
    .map((row) => row.split("</c>").slice(0, -1).map(cellText).join(", "))
    .join("\n");
}

const WORD_BREAKS: Record<string, string> = { "/w:p": "\n", "w:br": "\n", "w:tab": "\t" };

/**
 * What a reader of the document sees. Beside it stand words that were deleted while changes are tracked, the codes of
 * links and page numbers, and each text box once more for older versions.
 */
function wordText(document: string) {
  const [start, ...rest] = document.split("<mc:Fallback>");
  // One may hold another, so what is seen goes on behind the last end.
  return [start, ...rest.map((part) => part.split("</mc:Fallback>").slice(1).at(-1))]
    .join("")
    .split("<")
    .map((piece) => {
      const [name = ""] = /^\/?[\w:]*/.exec(piece) ?? [];
      return name === "w:t" || name === "m:t" ? withoutTags(`<${piece}`) : (WORD_BREAKS[name] ?? "");
    })
    .join("");
}

/** A workbook's sheets, of which the first nine count. */
const SHEET = /^xl\/worksheets\/sheet[1-9]\.xml$/;

async function officeText(bytes: Uint8Array) {
  const { unzipSync } = await import("fflate");
  const [document, sharedTexts] = ["word/document.xml", "xl/sharedStrings.xml"] as const;
  let lacksWords = false;
  const parts = unzipSync(bytes, {
    filter({ name, originalSize }) {
      const fits = originalSize <= MOST_UNZIPPED_BYTES;
      lacksWords ||= name === sharedTexts && !fits;
      return fits && (name === document || name === sharedTexts || SHEET.test(name));
    },
  });
  // Its sheets would give figures that nothing names.
  if (lacksWords) return "";
  if (parts[document]) return wordText(decode(parts[document]));
  const shared = decode(parts[sharedTexts])
    .split("</si>")
    .map((item) => withoutTags(item).trim());
  const sheets = Object.keys(parts)
    .filter((name) => SHEET.test(name))
    .sort()
    // Behind the last row stands the sheet's end.
    .map((name) => decode(parts[name]).split("</row>", MOST_ROWS + 2));
  const text = sheets.map((rows) => sheetText(rows, shared)).join("\n\n");
  return sheets.some((rows) => rows.length > MOST_ROWS + 1) ? text + GOES_ON : text;
}

async function pdfText(bytes: Uint8Array) {
  const { PDFDocument } = await import("@cantoo/pdf-lib");
  const document = await PDFDocument.load(bytes, { updateMetadata: false });
  // Chrome and Google Docs place each letter by itself, which is taken for a line.
  const isSetByLetter = document.getProducer()?.startsWith("Skia/PDF");
  const pages = document.getPages();
  const text = pages
    .slice(0, MOST_PAGES)
    .flatMap((page) => page.extractContents())
    .flatMap((asset) => (asset.kind === "text" ? asset.getText() : []))
    .map((text) => (isSetByLetter ? text.replaceAll("\n", "") : text))
    .join(" ")
    .trim();
  return text && pages.length > MOST_PAGES ? text + GOES_ON : text;
}

/** The words of a plain, CSV, PDF, DOCX or XLSX file, told apart by their first bytes. Empty for any other. */
export async function textOfFile(bytes: Uint8Array): Promise<string> {
  const beginning = decodeText(bytes.subarray(0, 4 * LONGEST_TEXT));
  if (beginning.startsWith("%PDF")) return pdfText(bytes);
  if (beginning.startsWith("PK\x03\x04")) return officeText(bytes);
  return beginning.includes("\0") ? "" : beginning;
}

/** The beginning of a text, no longer than that as JSON. */
function clipJson(text: string, length: number) {
  let clipped = clipText(text, length);
  while (JSON.stringify(clipped).length > length) clipped = clipText(clipped, 0.9 * clipped.length);
  return clipped;
}

/**
 * What the attachments say, with the names of those in which nothing can be read, such as a scan, and of those that are
 * too long, or too many, to be read to their end.
 */
export async function readSources(context: Pick<Context, "url" | "settings">, attachments: Attachment[]) {
  const documents = attachments.filter(({ file_type }) =>
    ["pdf", "doc", "spreadsheet", "text"].includes(file_type),
  );
  const nameOf = ({ name }: Attachment) => clipText(name ?? "", 100);
  const read = documents.slice(0, MOST_FILES);
  const sources: { role: string; text: string }[] = [];
  const unread: string[] = [];
  const cut: string[] = [];
  for (const document of read) {
    const text = await fetchMedia(document.file_url, context, MOST_FILE_BYTES)
      .then(async (file) => (await textOfFile(new Uint8Array(await file.arrayBuffer()))).trim())
      .catch((error) => console.warn("[studio/decks] an attachment was not read:", error));
    if (!text) {
      unread.push(nameOf(document));
      continue;
    }
    const clipped = clipJson(text, Math.floor(LONGEST_TEXT / read.length));
    sources.push({ role: document.role, text: clipped });
    if (clipped !== text || text.endsWith(GOES_ON)) cut.push(nameOf(document));
  }
  return { sources, unread, cut: [...cut, ...documents.slice(MOST_FILES).map(nameOf)] };
}
