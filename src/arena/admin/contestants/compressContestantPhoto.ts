/*
 * Turns a chosen picture into a JPEG, aiming to stay within a byte limit. Each attempt draws from
 * the decoded bitmap, not from the previous JPEG, so losses do not add up.
 */
import { refusal } from "@/core/backend/outcome";

const BYTE_LIMIT = 500_000;
const MIN_SIDE = 400;
const MAX_SIDE = 1200;
const LOWER_QUALITIES = [0.8, 0.7, 0.6, 0.5, 0.4];
const SHRINK = { factor: 0.85, quality: 0.8 };

type Size = { width: number; height: number };

const scaled = ({ width, height }: Size, factor: number) => ({
  width: Math.round(width * factor),
  height: Math.round(height * factor),
});

const isTooSmall = ({ width, height }: Size) => Math.min(width, height) < MIN_SIDE;

function encode(image: ImageBitmap, { width, height }: Size, quality: number) {
  const canvas = new OffscreenCanvas(width, height);
  canvas.getContext("2d")?.drawImage(image, 0, 0, width, height);
  return canvas.convertToBlob({ type: "image/jpeg", quality });
}

/** Gives up quality first and then size. At the smallest side the JPEG may still be over the limit. */
export async function compressContestantPhoto(file: File): Promise<Blob> {
  const image = await createImageBitmap(file).catch(() => {
    throw refusal("PICTURE_NOT_DRAWABLE");
  });
  try {
    if (isTooSmall(image)) throw new RangeError(`Image too small. Min ${MIN_SIDE}×${MIN_SIDE}px required.`);

    // Never enlarges: 3000×2000 is scaled by 0.4 to 1200×800, while 800×600 stays as it is.
    let size = scaled(image, Math.min(1, MAX_SIDE / Math.max(image.width, image.height)));
    let jpeg = await encode(image, size, 0.9);
    for (const quality of LOWER_QUALITIES) {
      if (jpeg.size > BYTE_LIMIT) jpeg = await encode(image, size, quality);
    }
    while (jpeg.size > BYTE_LIMIT) {
      size = scaled(size, SHRINK.factor);
      // Leaves the last JPEG as the result. From 1200×800 the sizes run 1020×680, 867×578, 737×491
      // and 626×417; the next, 532×354, is too small to be encoded.
      if (isTooSmall(size)) break;
      jpeg = await encode(image, size, SHRINK.quality);
    }
    return jpeg;
  } finally {
    image.close();
  }
}
