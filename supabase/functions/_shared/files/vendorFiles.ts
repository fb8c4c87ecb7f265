import { toHex } from "../encoding.ts";
import type { ImagePort, ImageRequest } from "../ports/image.ts";
import type { MediaPort } from "../ports/media.ts";
import { Refusal, refusalOf } from "../Refusal.ts";
import { isOfType } from "./isOfType.ts";

// What a vendor sends may be empty, cut off or an error page, and is paid for all the same.

const MOST_TRIES = 2;
/** Models round the length that they are asked for. */
const LEAST_PART = 0.8;

const PNG_SIGNATURE = "89504e470d0a1a0a";
const PNG_END = "0000000049454e44ae426082";

/** Has a file made once more if the first is of no use. */
export async function madeWhole<File>(
  make: () => Promise<File>,
  isWhole: (file: File) => boolean | Promise<boolean>,
) {
  for (let tries = 0; tries < MOST_TRIES; tries++) {
    const file = await make();
    if (await isWhole(file)) return file;
  }
  throw new Refusal("unreadable_result");
}

/** Draws a picture that is to be stored. */
export async function drawPicture(image: ImagePort, request: ImageRequest): Promise<Blob> {
  const png = await madeWhole(
    async () => new Uint8Array(await image.draw(request)),
    (bytes) => toHex(bytes.subarray(0, 8)) === PNG_SIGNATURE && toHex(bytes.subarray(-12)) === PNG_END,
  );
  return new Blob([png], { type: "image/png" });
}

/** Whether a file plays, for about as long as was ordered. */
export async function isPlayable(
  { port }: { port(name: "media"): MediaPort },
  kind: "video" | "sound",
  file: Blob,
  seconds = 0,
): Promise<boolean> {
  try {
    return (await port("media").measure({ kind, file })) >= seconds * LEAST_PART;
  } catch (error) {
    if (refusalOf(error)?.code === `not_a_${kind}`) return false;
    // A media service that does not answer says nothing of the file, and only how that begins is left to go by.
    return isOfType("video/mp4", new Uint8Array(await file.slice(0, 4100).arrayBuffer()));
  }
}
