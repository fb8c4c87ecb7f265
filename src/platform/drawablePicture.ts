import { bytesOf, textAt } from "./metadata/bytes";
import { orientationOf } from "./metadata/orientation";

/** How the pictures begin that every browser draws: JPEG, PNG, GIF, BMP, WebP and AVIF. */
const DRAWN_EVERYWHERE = /^(?:\xff\xd8|\x89PNG|GIF8|BM|RIFF.{4}WEBP|.{4}ftypavi[fs])/s;

/** On a larger canvas, a phone draws nothing. */
const MOST_PIXELS = 4096 * 4096;
const QUALITY = 0.92;

/**
 * The picture upright and in a format that every program reads, made smaller if it has too many pixels. Null for one
 * that this device cannot read itself.
 */
export async function convertPicture(
  file: Blob,
  type: "image/jpeg" | "image/png",
  mostPixels = MOST_PIXELS,
): Promise<Blob | null> {
  const picture = await createImageBitmap(file).catch(() => null);
  if (!picture) return null;
  const scale = Math.min(1, Math.sqrt(mostPixels / (picture.width * picture.height)));
  const [width, height] = [Math.floor(picture.width * scale), Math.floor(picture.height * scale)];
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext("2d");
  if (context && type === "image/jpeg") {
    // What is transparent would become black.
    context.fillStyle = "white";
    context.fillRect(0, 0, width, height);
  }
  context?.drawImage(picture, 0, 0, width, height);
  picture.close();
  return canvas.convertToBlob({ type, quality: QUALITY });
}

/**
 * The picture as every browser can draw it: an iPhone's HEIC or a scanner's TIFF becomes a JPEG. Null for one that
 * this device cannot read itself. Any other file comes back as it is.
 */
export async function drawablePicture(file: File): Promise<File | null> {
  // Browsers draw an SVG only under its own type. A page that was saved as a PNG begins like one.
  if (!file.type.startsWith("image/") || file.type === "image/svg+xml") return file;
  if (DRAWN_EVERYWHERE.test(textAt(await bytesOf(file.slice(0, 12)), 0, 12))) return file;
  const jpeg = await convertPicture(file, "image/jpeg");
  const name = file.name.replace(/(\.\w*)?$/, ".jpg");
  return jpeg && new File([jpeg], name, { type: jpeg.type, lastModified: file.lastModified });
}

/** A phone's photo, which lies on its side with a note how to turn it, as one that also stands for who ignores the note. */
export async function uprightPicture(file: File): Promise<File> {
  const start = await bytesOf(file.slice(0, 4096));
  const exif = textAt(start, 0, start.length).indexOf("Exif\0\0");
  if (textAt(start, 0, 2) !== "\xff\xd8" || exif < 0 || orientationOf(start.subarray(exif + 6)) === 1)
    return file;
  const upright = await convertPicture(file, "image/jpeg").catch(() => null);
  return upright
    ? new File([upright], file.name, { type: file.type, lastModified: file.lastModified })
    : file;
}

/** The longer side of a drawing that becomes a picture: enough for a slide. */
const DRAWN_PIXELS = 2000;

/** An SVG, which no storage of pictures takes, as a PNG. Any other file comes back as it is. */
export async function svgAsPng(file: File): Promise<File> {
  if (file.type !== "image/svg+xml") return file;
  const drawing = new Image();
  drawing.src = URL.createObjectURL(file);
  try {
    await drawing.decode();
    const { naturalWidth, naturalHeight } = drawing;
    const scale = DRAWN_PIXELS / Math.max(naturalWidth, naturalHeight);
    const canvas = new OffscreenCanvas(naturalWidth * scale, naturalHeight * scale);
    canvas.getContext("2d")?.drawImage(drawing, 0, 0, canvas.width, canvas.height);
    const png = await canvas.convertToBlob({ type: "image/png" });
    return new File([png], file.name.replace(/(\.\w*)?$/, ".png"), { type: png.type });
  } catch {
    return file;
  } finally {
    URL.revokeObjectURL(drawing.src);
  }
}
