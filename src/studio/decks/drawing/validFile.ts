import { strFromU8, strToU8, unzipSync, zipSync } from "fflate";

/** The format allows them nowhere, and a language model may write one. */
const CONTROL_CHARACTERS = /(?![\t\n\r])\p{Cc}/gu;
/**
 * The writer repeats a paragraph's properties before each of its runs. The format allows them only at the start,
 * and a reader that goes on takes the last, which lacks the bullet.
 */
const REPEATED_PROPERTIES = /(?<=<\/a:r>)<a:pPr.*?<\/a:pPr>/gs;

/** Mends what the presentation writer gets wrong, or Office would refuse the file. */
export function validFile(presentation: ArrayBuffer) {
  const parts = unzipSync(new Uint8Array(presentation));
  for (const [name, part] of Object.entries(parts)) {
    if (!/^(ppt\/slides|ppt\/notesSlides|docProps)\/[^/]+\.xml$/.test(name)) continue;
    const xml = strFromU8(part).replace(CONTROL_CHARACTERS, "").replace(REPEATED_PROPERTIES, "");
    parts[name] = strToU8(xml);
  }
  return zipSync(parts);
}
