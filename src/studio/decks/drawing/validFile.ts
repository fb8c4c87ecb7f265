import { strFromU8, strToU8, unzipSync, zipSync } from "fflate";

/**
 * The writer repeats a paragraph's properties before each of its runs. The format allows them only once, at the
 * start, and readers that go on take the last, which lacks the bullet.
 */
export function withValidParagraphs(presentation: ArrayBuffer) {
  const parts = unzipSync(new Uint8Array(presentation));
  for (const [name, part] of Object.entries(parts)) {
    if (!/^ppt\/slides\/[^/]+\.xml$/.test(name)) continue;
    parts[name] = strToU8(strFromU8(part).replace(/(?<=<\/a:r>)<a:pPr.*?<\/a:pPr>/gs, ""));
  }
  return zipSync(parts);
}
