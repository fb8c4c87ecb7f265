import { imageMeta } from "image-meta";
import type PptxGenJS from "pptxgenjs";
import { decodeBase64 } from "@/platform/text/base64";
import { fittingSize, pickDeckFont, type Run } from "./typography";

export const DECK_SLIDE_WIDTH = 13.333;
export const DECK_SLIDE_HEIGHT = 7.5;

/** In inches, from the slide's top left corner. */
export type Box = [x: number, y: number, width: number, height: number];

export const WHOLE_SLIDE: Box = [0, 0, DECK_SLIDE_WIDTH, DECK_SLIDE_HEIGHT];

/** A negative distance grows the box. */
export const inset = ([x, y, w, h]: Box, by: number): Box => [x + by, y + by, w - 2 * by, h - 2 * by];

/** Which part of a picture is shown: nearer by `zoom`, and from its start (0) to its end (1) each way. */
export interface View {
  zoom: number;
  x: number;
  y: number;
}
const WHOLE_VIEW: View = { zoom: 1, x: 0.5, y: 0.5 };

/** Gives a data URL, or null for a picture that cannot be had. */
export type ImageLoader = (url: string) => Promise<string | null>;

/** Sizes and spacing are in points. */
export interface TextStyle {
  /** The largest: a text too long for its box is set smaller. */
  size: number;
  color?: string;
  /** Bold, in the headline face. */
  headline?: boolean;
  /** Keeps the Latin face, as labels and figures do. */
  latin?: boolean;
  bold?: boolean;
  italic?: boolean;
  align?: "left" | "center" | "right";
  valign?: "top" | "middle" | "bottom";
  spacing?: number;
  shrink?: boolean;
}

interface ShapeStyle {
  fill?: string;
  /** In percent; 0 is opaque. */
  transparency?: number;
  outline?: { color: string; width: number };
  /** In degrees, clockwise. */
  rotate?: number;
}

export type Shape = "rect" | "ellipse" | "triangle" | "diamond";

/** The writer's own. */
const BULLET_INDENT = 0.375;

const place = ([x, y, w, h]: Box) => ({ x, y, w, h });

function textOptions(
  box: Box,
  paragraphs: string[],
  { gap, indent = 0, ...style }: TextStyle & { gap?: number; indent?: number },
): PptxGenJS.TextPropsOptions {
  const [sample = ""] = paragraphs;
  const {
    size,
    color,
    headline = false,
    latin,
    bold = headline,
    italic,
    align,
    valign,
    spacing,
    shrink,
  } = style;
  return {
    ...place(box),
    margin: 0,
    fontSize: fittingSize(paragraphs, box[2] - indent, box[3], { size, spacing, gap }),
    fontFace: pickDeckFont(latin ? "" : sample, headline),
    color,
    bold,
    italic,
    align,
    valign,
    charSpacing: spacing,
    fit: shrink ? "shrink" : undefined,
  };
}

/** Draws on one slide. What is drawn later lies on top. */
export class Canvas {
  readonly #slide: PptxGenJS.Slide;
  readonly #loadImage: ImageLoader;

  constructor(slide: PptxGenJS.Slide, loadImage: ImageLoader) {
    this.#slide = slide;
    this.#loadImage = loadImage;
  }

  shape(shape: Shape, box: Box, { fill, transparency, outline, rotate }: ShapeStyle) {
    this.#slide.addShape(shape, {
      ...place(box),
      fill: fill ? { color: fill, transparency } : undefined,
      line: outline ?? { type: "none" },
      rotate,
    });
  }

  rect(box: Box, fill: string, style?: ShapeStyle) {
    this.shape("rect", box, { fill, ...style });
  }

  /** An empty text draws nothing. */
  text(content: string | Run[] | null, box: Box, style: TextStyle) {
    const runs = typeof content === "string" ? [{ text: content, color: style.color }] : (content ?? []);
    const whole = runs.map(({ text }) => text).join("");
    if (!whole) return;
    this.#slide.addText(
      runs.map(({ text, color }) => ({ text, options: { color } })),
      textOptions(box, [whole], style),
    );
  }

  /** One paragraph for each item. `bullet` is a character's code, and `gap` the space after a paragraph. */
  list(items: string[], box: Box, { bullet, gap, ...style }: TextStyle & { bullet?: string; gap?: number }) {
    if (items.length === 0) return;
    const paragraph = {
      bullet: bullet ? { characterCode: bullet } : false,
      paraSpaceAfter: gap,
      breakLine: true,
    };
    this.#slide.addText(
      items.map((text) => ({ text, options: { ...paragraph } })),
      textOptions(box, items, { valign: "top", gap, indent: bullet ? BULLET_INDENT : 0, ...style }),
    );
  }

  /** Crops the picture to the box, or fits it inside. Answers whether it was drawn. */
  async image(
    url: string | null,
    box: Box,
    {
      fit = "crop",
      view = WHOLE_VIEW,
      rotate,
    }: { fit?: "crop" | "contain"; view?: View; rotate?: number } = {},
  ) {
    const data = url && (await this.#loadImage(url));
    if (!data) return false;
    try {
      const { width, height } = imageMeta(decodeBase64(data.slice(data.indexOf(",") + 1)));
      if (!width || !height) return false;
      const { x, y, w, h } = place(box);
      // The writer takes `w` and `h` for the whole picture's, and would stretch it without its own proportions.
      const scale = Math.max(w / width, h / height) * view.zoom;
      const [fullWidth, fullHeight] = [width * scale, height * scale];
      const sizing = { type: fit, w, h, x: (fullWidth - w) * view.x, y: (fullHeight - h) * view.y };
      this.#slide.addImage({ data, x, y, w: fullWidth, h: fullHeight, sizing, rotate });
      return true;
    } catch (error) {
      console.warn("[studio/decks] adding a picture failed:", error);
      return false;
    }
  }

  async imageOrPanel(url: string | null, box: Box, panel: string, look?: { rotate?: number; view?: View }) {
    if (!(await this.image(url, box, look))) this.rect(box, panel, { rotate: look?.rotate });
  }
}
