import { imageMeta } from "image-meta";
import type PptxGenJS from "pptxgenjs";
import { decodeBase64 } from "@/platform/text/base64";
import { fittingSize, heightOf, PARAGRAPH_GAP } from "./fitting";
import { pickDeckFont, type Run } from "./typography";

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

export type Paragraph = string | Run[];

/** Sizes and spacing are in points. */
export interface TextStyle {
  /** The largest: a text too long for its box is set smaller. */
  size: number;
  color?: string;
  /** Bold, in the headline face. */
  headline?: boolean;
  bold?: boolean;
  italic?: boolean;
  align?: "left" | "center" | "right";
  valign?: "top" | "middle" | "bottom";
  spacing?: number;
  /** A character's code. */
  bullet?: string;
}

export interface ShapeStyle {
  fill?: string;
  /** In percent; 0 is opaque. */
  transparency?: number;
  outline?: { color: string; width: number };
  /** In degrees, clockwise. */
  rotate?: number;
}

export type Shape = "rect" | "ellipse" | "triangle" | "diamond";

/** Grows with the text, or a large bullet would touch it. In inches. */
export const bulletIndent = (size: number) => (1.1 * size) / 72;

const place = ([x, y, w, h]: Box) => ({ x, y, w, h });

const runsOf = (paragraph: Paragraph): Run[] =>
  (typeof paragraph === "string" ? [{ text: paragraph }] : paragraph).filter(({ text }) => text);

const plainText = (paragraph: Paragraph) =>
  runsOf(paragraph)
    .map(({ text }) => text)
    .join("");

/** The size at which each of several texts fits its own box, so that neighbours look alike. */
export function commonSize(texts: { paragraphs: Paragraph[]; box: Box }[], largest: number): number {
  return texts.reduce(
    (size, { paragraphs, box: [, , w, h] }) => fittingSize(paragraphs.map(plainText), w, h, size),
    largest,
  );
}

/** The size of names in a row: in one line each, unless that makes them too small. */
export function nameSize(names: string[], width: number, height: number, largest: number): number {
  const sizeIn = (height: number) =>
    commonSize(
      names.map((name) => ({ paragraphs: [name], box: [0, 0, width, height] })),
      largest,
    );
  const inOneLine = sizeIn(0);
  return inOneLine > 0.7 * largest ? inOneLine : sizeIn(height);
}

/** In inches. */
export const heightNeeded = (paragraphs: Paragraph[], width: number, size: number) =>
  heightOf(paragraphs.map(plainText), width, size);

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
  text(content: Paragraph | null, box: Box, style: TextStyle) {
    this.paragraphs(content ? [content] : [], box, style);
  }

  paragraphs(content: Paragraph[], box: Box, { size, bullet, ...style }: TextStyle) {
    const { color, headline = false, bold = headline, italic, align, valign = "top", spacing } = style;
    const filled = content.map(runsOf).filter((runs) => runs.length > 0);
    if (filled.length === 0) return;
    const lines = filled.map(plainText);
    const width = box[2] - (bullet ? bulletIndent(size) : 0);
    const fontSize = fittingSize(lines, width, box[3], size, spacing);
    this.#slide.addText(
      filled.flatMap((runs) =>
        runs.map((run, index) => ({
          text: run.text,
          options: {
            color: run.color ?? color,
            bold: run.bold ?? bold,
            bullet: bullet && index === 0 ? { characterCode: bullet, indent: 1.1 * fontSize } : false,
            paraSpaceAfter: PARAGRAPH_GAP * fontSize,
            breakLine: index === runs.length - 1,
          },
        })),
      ),
      {
        ...place(box),
        margin: 0,
        fontSize,
        fontFace: pickDeckFont(lines.join(""), headline),
        italic,
        align,
        valign,
        charSpacing: spacing,
        // For whoever makes the text longer.
        fit: "shrink",
      },
    );
  }

  /** Stretches the picture, a data URL, over the box. */
  picture(data: string, box: Box) {
    this.#slide.addImage({ data, ...place(box) });
  }

  /** Crops the picture to the box. Answers whether it was drawn. */
  image(url: string | null, box: Box, { view = WHOLE_VIEW, rotate }: { view?: View; rotate?: number } = {}) {
    const { x, y, w, h } = place(box);
    return this.#load(url, (data, width, height) => {
      // The writer takes `w` and `h` for the whole picture's, and would stretch it without its own proportions.
      const scale = Math.max(w / width, h / height) * view.zoom;
      const [fullWidth, fullHeight] = [width * scale, height * scale];
      const sizing = {
        type: "crop",
        w,
        h,
        x: (fullWidth - w) * view.x,
        y: (fullHeight - h) * view.y,
      } as const;
      this.#slide.addImage({ data, x, y, w: fullWidth, h: fullHeight, sizing, rotate });
    });
  }

  /** Fits the whole picture into the box, at its right. Answers whether it was drawn. */
  logo(url: string | null, [x, y, w, h]: Box) {
    return this.#load(url, (data, width, height) => {
      const scale = Math.min(w / width, h / height);
      const [fullWidth, fullHeight] = [width * scale, height * scale];
      this.picture(data, [x + w - fullWidth, y + (h - fullHeight) / 2, fullWidth, fullHeight]);
    });
  }

  async #load(url: string | null, draw: (data: string, width: number, height: number) => void) {
    const data = url && (await this.#loadImage(url));
    if (!data) return false;
    try {
      const { width, height } = imageMeta(decodeBase64(data.slice(data.indexOf(",") + 1)));
      if (!width || !height) return false;
      draw(data, width, height);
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
