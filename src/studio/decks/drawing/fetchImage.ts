import { imageMeta } from "image-meta";
import { convertPicture } from "@/platform/drawablePicture";
import { bytesOf } from "@/platform/metadata/bytes";

export type ImageFetchResult = { url: string } & ({ ok: true; data: string } | { ok: false; error: string });

export function readAsDataUrl(blob: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(new Error("FileReader failed"));
    reader.readAsDataURL(blob);
  });
}

/** Older versions of Office know no WebP or AVIF. */
const KNOWN_TO_OFFICE = /^image\/(png|jpeg|gif|bmp|svg)/;

/** More than a slide shows on a large screen. A phone's photos as they are would make files that no mail takes. */
const MOST_PIXELS = 2880 * 1620;

async function pictureForOffice(picture: Blob): Promise<Blob | null> {
  if (!KNOWN_TO_OFFICE.test(picture.type)) return convertPicture(picture, "image/png", MOST_PIXELS);
  const { type, width = 0, height = 0, orientation = 1 } = imageMeta(await bytesOf(picture));
  // Office ignores how a phone's photo is to be turned, and would show it lying on its side.
  if (type === "svg" || (orientation === 1 && width * height <= MOST_PIXELS)) return picture;
  const converted = convertPicture(picture, type === "jpg" ? "image/jpeg" : "image/png", MOST_PIXELS);
  return (await converted.catch(() => null)) ?? picture;
}

/** Never rejects. The time limit begins anew with each piece that arrives, so that a large picture is not cut off. */
export async function fetchImageAsDataUrl(url: string, timeoutMs = 15_000): Promise<ImageFetchResult> {
  const request = new AbortController();
  let timer = setTimeout(() => request.abort(), timeoutMs);
  const withNewLimit = new TransformStream<Uint8Array<ArrayBuffer>>({
    transform(piece, stream) {
      clearTimeout(timer);
      timer = setTimeout(() => request.abort(), timeoutMs);
      stream.enqueue(piece);
    },
  });
  try {
    const { ok, status, body, headers } = await fetch(url, { mode: "cors", signal: request.signal });
    if (!ok) return { url, ok: false, error: `HTTP ${status}` };
    const picture = await new Response(body?.pipeThrough(withNewLimit), { headers }).blob();
    const known = await pictureForOffice(picture);
    return known
      ? { url, ok: true, data: await readAsDataUrl(known) }
      : { url, ok: false, error: `unreadable ${picture.type}` };
  } catch (error) {
    if (request.signal.aborted) return { url, ok: false, error: "timeout" };
    return { url, ok: false, error: error instanceof Error ? error.message : String(error) };
  } finally {
    clearTimeout(timer);
  }
}
