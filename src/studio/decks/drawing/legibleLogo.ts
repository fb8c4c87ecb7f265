import { decodeBase64 } from "@/platform/text/base64";
import { readAsDataUrl } from "./fetchImage";
import type { DeckPalette } from "./palettes";
import type { Picture } from "./picture";

/** Of 255. What differs less in brightness from its ground is lost on it. */
const LEAST_CONTRAST = 60;
/** So much of a logo may be lost, such as its shades. */
const MOST_LOST = 0.1;
/** With hardly a transparent point, a logo brings a ground of its own. */
const OPAQUE = 0.95;

/** Enough to tell. */
const MOST_POINTS = 50_000;

const brightness = (red = 0, green = 0, blue = 0) => 0.2126 * red + 0.7152 * green + 0.0722 * blue;
const brightnessOf = (color: string) =>
  brightness(...(color.match(/../g) ?? []).map((part) => Number.parseInt(part, 16)));

/** A logo whose letters would be dark on a dark slide, or white on a white one, on a plate of the opposite colour. */
export async function legibleLogo(logo: Picture, palette: DeckPalette): Promise<Picture> {
  try {
    const image = await createImageBitmap(new Blob([decodeBase64(logo.data.split(",")[1] ?? "")]));
    const { width, height } = image;
    const margin = Math.round(height / 6);
    const canvas = new OffscreenCanvas(width + 2 * margin, height + 2 * margin);
    const context = canvas.getContext("2d");
    if (!context) return logo;
    context.drawImage(image, margin, margin);

    const { data } = context.getImageData(margin, margin, width, height);
    const step = 4 * Math.ceil((width * height) / MOST_POINTS);
    const visible: number[] = [];
    for (let at = 0; at < data.length; at += step) {
      const [red, green, blue, alpha = 0] = data.subarray(at, at + 4);
      if (alpha > 127) visible.push(brightness(red, green, blue));
    }
    const lostOn = (color: string) => {
      const ground = brightnessOf(color);
      return visible.filter((each) => Math.abs(each - ground) < LEAST_CONTRAST).length / visible.length;
    };
    const lost = lostOn(palette.bg_primary);
    const isOpaque = visible.length > (OPAQUE * data.length) / step;
    if (isOpaque || !(lost > MOST_LOST) || lostOn(palette.fg_primary) > lost) return logo;

    context.globalCompositeOperation = "destination-over";
    context.fillStyle = `#${palette.fg_primary}`;
    context.roundRect(0, 0, canvas.width, canvas.height, margin);
    context.fill();
    const plate = await canvas.convertToBlob({ type: "image/png" });
    return { data: await readAsDataUrl(plate), width: canvas.width, height: canvas.height };
  } catch (error) {
    console.warn("[studio/decks] the logo was not looked at:", error);
    return logo;
  }
}
