/*
 * Builds tiny files by hand in which KEPT marks what must survive and SECRET what must go, then
 * runs them through withoutMetadata and looks for both words. The builders return nested parts
 * with the lengths already worked out, and `flat` turns them into bytes at the end. A fixture may
 * therefore be edited freely only where no figure elsewhere gives a position in it.
 */
import { expect, test, vi } from "vitest";
import { exifOf, orientationOf } from "./orientation";
import { withoutMetadata } from "./withoutMetadata";

type Part = string | number | Uint8Array | Part[];

/**
 * A letter becomes one byte by its code, so strings may hold only signs up to 0xff.
 */
const flat = (part: Part): number[] => {
  if (typeof part === "number") return [part];
  if (typeof part === "string") return [...part].map((letter) => letter.charCodeAt(0));
  return [...part].flatMap((inner: Part) => flat(inner));
};

/**
 * Divides, as shifts stop at 32 bits: 300 in two bytes is 1, 44.
 */
const bigEndian = (value: number, width: number) =>
  Array.from({ length: width }, (_, place) => Math.floor(value / 256 ** (width - 1 - place)) & 255);

/** An Exif block as a camera writes it: turned by a quarter, and with a place. */
const exif = [...exifOf(6), "SECRET place"];

/**
 * The length counts its own two bytes but not the marker.
 */
const segment = (marker: number, ...content: Part[]) => {
  const bytes = flat(content);
  return [0xff, marker, ...bigEndian(bytes.length + 2, 2), ...bytes];
};
/**
 * The zeros take the checksum's place; stripPng copies chunks without looking at it.
 */
const chunk = (type: string, ...content: Part[]) => {
  const bytes = flat(content);
  return [...bigEndian(bytes.length, 4), type, bytes, 0, 0, 0, 0];
};
/**
 * Lengths are little-endian here, and the byte that fills up an odd chunk is not counted.
 */
const riffChunk = (type: string, ...content: Part[]) => {
  const bytes = flat(content);
  return [type, ...bigEndian(bytes.length, 4).reverse(), bytes, bytes.length % 2 ? [0] : []];
};
const box = (type: string, ...content: Part[]) => {
  const bytes = flat(content);
  return [...bigEndian(bytes.length + 8, 4), type, bytes];
};

/**
 * The 0xff 0 and 0xff 0xd0 within the scan must not be taken for its end, or a KEPT would be lost.
 * The clip stands behind the end marker.
 */
const jpeg = [
  [0xff, 0xd8],
  segment(0xe1, "Exif\0\0", exif),
  segment(0xe1, "http://ns.adobe.com/xap/1.0/\0SECRET"),
  segment(0xe2, "ICC_PROFILE\0KEPT"),
  segment(0xed, "Photoshop SECRET"),
  segment(0xfe, "SECRET"),
  segment(0xda, 0),
  ["KEPT", 0xff, 0, "KEPT", 0xff, 0xd0, "KEPT", 0xff, 0xd9],
  "SECRET clip",
];

const png = [
  [0x89, "PNG\r\n", 0x1a, "\n"],
  chunk("IHDR", "KEPT"),
  chunk("iCCP", "KEPT"),
  chunk("eXIf", exif),
  chunk("iTXt", "SECRET"),
  chunk("tIME", "SECRET"),
  chunk("IDAT", "KEPT"),
  chunk("IEND"),
];

/**
 * The flags announce a colour profile, Exif and XMP.
 */
const webpChunks = flat([
  riffChunk("VP8X", 0b101100, "KEPT"),
  riffChunk("ICCP", "KEPT"),
  riffChunk("VP8 ", "KEPT"),
  riffChunk("EXIF", exif),
  riffChunk("XMP ", "SECRET"),
]);
const webp = ["RIFF", ...bigEndian(webpChunks.length + 4, 4).reverse(), "WEBP", webpChunks];

/**
 * 0x80 announces a palette of two colours, whose six bytes are KEPT and two zeros.
 */
const gif = [
  ["GIF89a", 1, 0, 1, 0, 0x80, 0, 0, "KEPT", 0, 0],
  [0x21, 0xff, 11, "NETSCAPE2.0", 4, "KEPT", 0],
  [0x21, 0xff, 11, "XMP DataXMP", 6, "SECRET", 0],
  [0x21, 0xfe, 6, "SECRET", 0],
  [0x2c, 0, 0, 0, 0, 1, 0, 1, 0, 0, 2, 4, "KEPT", 4, "KEPT", 0],
  [0x3b, "SECRET"],
];

/**
 * The last figure is the value itself if it fits into four bytes, otherwise its place in the file.
 */
const field = (tag: number, type: number, count: number, value: number) => [
  ...bigEndian(tag, 2),
  ...bigEndian(type, 2),
  ...bigEndian(count, 4),
  ...bigEndian(value, 4),
];
/** Its fields give the places of the texts, which begin at 62, and of a directory of its own for where it was taken. */
const tiff = [
  ["MM", 0, 42, 0, 0, 0, 8],
  [0, 4, field(270, 2, 6, 62), field(274, 3, 1, 6 * 65536), field(34675, 7, 4, 68), field(34853, 4, 1, 78)],
  [0, 0, 0, 0, "SECRET", "KEPT", "SECRET"],
  [0, 1, field(2, 2, 6, 72), 0, 0, 0, 0],
];

const table = (type: string, ...figures: number[]) =>
  box(
    type,
    [0, 0, 0, 0],
    figures.map((figure) => bigEndian(figure, 4)),
  );
/** The places of three samples, of 2, 4 and 6 bytes: the first two together. */
const samples = box(
  "minf",
  box("stbl", table("stsz", 0, 3, 2, 4, 6), table("stsc", 2, 1, 2, 1, 2, 1, 1), table("stco", 2, 24, 34)),
);

const track = (handler: string, text: string) =>
  box(
    "trak",
    box("tkhd", text),
    box("mdia", box("hdlr", 0, 0, 0, 0, 0, 0, 0, 0, handler, text), handler === "meta" ? samples : []),
    box("udta", "SECRET"),
  );
/**
 * The ftyp box takes 12 bytes and the header of mdat 8, so its content begins at 20 and the two
 * SECRETs at 24 and 34. The "stco" table above names these places and must change with anything
 * put before them.
 */
const video = [
  box("ftyp", "qt  "),
  box("mdat", "KEPT", "SECRET", "KEPT", "SECRET", "KEPT"),
  box(
    "moov",
    box("mvhd", "KEPT"),
    track("vide", "KEPT"),
    track("meta", "SECRET"),
    box("udta", box("©xyz", "SECRET")),
  ),
  box("uuid", "SECRET"),
];

/** Its second item is the picture, its first the Exif block. */
function heic() {
  // `offset` is where the content of mdat begins: the Exif block takes its first 6 bytes, the
  // picture the next 4.
  const meta = (offset: number) =>
    box(
      "meta",
      [0, 0, 0, 0],
      box(
        "iinf",
        [0, 0, 0, 0],
        [0, 2],
        ...["Exif", "hvc1"].map((type, n) => box("infe", [2, 0, 0, 0], [0, n + 1], [0, 0], type)),
      ),
      box(
        "iloc",
        [0, 0, 0, 0],
        [0x44, 0],
        [0, 2],
        ...[0, 6].map((start, n) => [
          [0, n + 1],
          [0, 0],
          [0, 1],
          bigEndian(offset + start, 4),
          bigEndian(n ? 4 : 6, 4),
        ]),
      ),
    );
  // The box must state a place that depends on its own length. Places always take four bytes, so
  // one built with 0 is as long as the real one; 8 more skip the header of mdat.
  const start = flat([box("ftyp", "heic"), meta(0)]).length + 8;
  return [box("ftyp", "heic"), meta(start), box("mdat", "SECRET", "KEPT"), box("mpvd", "SECRET")];
}

/**
 * All but the TIFF are called JPEG, so the format has to be recognised by the content.
 */
async function strip(content: Part[]) {
  const type = content === tiff ? "image/tiff" : "image/jpeg";
  const file = new File([new Uint8Array(flat(content))], "photo", { type });
  const stripped = await withoutMetadata(file);
  expect(stripped).toMatchObject({ name: file.name, type: file.type });
  const bytes = new Uint8Array(await stripped.arrayBuffer());
  return { before: flat(content), bytes, text: String.fromCharCode(...bytes) };
}

/**
 * One more than the number of KEPTs, which does no harm as only two such counts are compared.
 */
const countKept = (text: string) => text.split("KEPT").length;

test.each(Object.entries({ jpeg, png, webp, gif, tiff, video, heic: heic() }))(
  "a %s loses what was noted about it, and nothing else",
  async (_, content) => {
    const { before, text } = await strip(content);
    expect(text).not.toContain("SECRET");
    expect(countKept(text)).toBe(countKept(String.fromCharCode(...before)));
  },
);

test.each(Object.entries({ jpeg, png, webp }))("a %s stays turned as it was", async (_, content) => {
  const { bytes, text } = await strip(content);
  // The text has one sign per byte, so an index in it also holds for the bytes. The sought signs
  // begin the block that exifOf writes; without it, the orientation would read as 1.
  expect(orientationOf(bytes.subarray(text.indexOf("MM\0*")))).toBe(6);
});

test("a photo whose camera did not know how it was held is not turned", () => {
  expect(orientationOf(exifOf(0))).toBe(1);
});

test("the parts of a video keep their place", async () => {
  const { before, bytes } = await strip(video);
  expect(bytes).toHaveLength(before.length);
  // The "free" box is as long as the ftyp box it replaces, so the places of the samples still
  // hold.
  expect((await strip([box("free", "KEPT"), ...video.slice(1)])).text).not.toContain("SECRET");
});

test("other files and broken ones come back as they are", async () => {
  vi.spyOn(console, "warn").mockReturnValue();
  // The slice leaves only the ftyp box: a HEIC that ends before its "meta".
  for (const content of [["%PDF SECRET"], [""], [box("ftyp", "heic"), box("meta", "SECRET")].slice(0, 1)]) {
    const { before, bytes } = await strip(content);
    expect([...bytes]).toEqual(before);
  }
});
