import type PptxGenJS from "pptxgenjs";
import { fittingSize, heightOf, PARAGRAPH_GAP } from "./fitting";
import type { Picture } from "./picture";
import { containsCjk, pickDeckFont, type Run, runsLeftwards } from "./typography";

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

const OTHER_SIDE = { left: "right", right: "left", center: "center" } as const;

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

/**
 * Draws on one slide. What is drawn later lies on top. A slide that is read from right to left is the mirror image of
 * what its layout draws, so that no layout needs to know.
 */
export class Canvas {
  readonly #slide: PptxGenJS.Slide;
  readonly #leftwards: boolean;

  constructor(slide: PptxGenJS.Slide, leftwards = false) {
    this.#slide = slide;
    this.#leftwards = leftwards;
  }

  #place([x, y, w, h]: Box) {
    return { x: this.#leftwards ? DECK_SLIDE_WIDTH - x - w : x, y, w, h };
  }

  #turn = (rotate?: number) => (rotate && this.#leftwards ? -rotate : rotate);

  shape(shape: Shape, box: Box, { fill, transparency, outline, rotate }: ShapeStyle) {
    this.#slide.addShape(shape, {
      ...this.#place(box),
      fill: fill ? { color: fill, transparency } : undefined,
      line: outline ?? { type: "none" },
      rotate: this.#turn(rotate),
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
    const { color, headline = false, bold = headline, align = "left", valign = "top" } = style;
    const filled = content.map(runsOf).filter((runs) => runs.length > 0);
    if (filled.length === 0) return;
    const lines = filled.map(plainText);
    const text = lines.join("");
    // Arabic letters are joined, and neither they nor Chinese ones lean.
    const spacing = runsLeftwards(text) ? undefined : style.spacing;
    const italic = style.italic && !containsCjk(text) && !runsLeftwards(text);
    const width = box[2] - (bullet ? bulletIndent(size) : 0);
    const fontSize = fittingSize(lines, width, box[3], size, spacing);
    this.#slide.addText(
      filled.flatMap((runs, line) =>
        runs.map((run, index) => ({
          text: run.text,
          options: {
            color: run.color ?? color,
            bold: run.bold ?? bold,
            rtlMode: this.#leftwards && runsLeftwards(lines[line] ?? ""),
            bullet: bullet && index === 0 ? { characterCode: bullet, indent: 1.1 * fontSize } : false,
            paraSpaceAfter: PARAGRAPH_GAP * fontSize,
            breakLine: index === runs.length - 1,
          },
        })),
      ),
      {
        ...this.#place(box),
        margin: 0,
        fontSize,
        fontFace: pickDeckFont(text, headline),
        italic,
        align: this.#leftwards ? OTHER_SIDE[align] : align,
        valign,
        charSpacing: spacing,
        // For whoever makes the text longer.
        fit: "shrink",
      },
    );
  }

  /** Stretches the picture, a data URL, over the box. */
  stretched(data: string, box: Box) {
    this.#slide.addImage({ data, ...this.#place(box) });
  }

  /** Crops the picture to the box. */
  picture(
    { data, width, height }: Picture,
    box: Box,
    { view = WHOLE_VIEW, rotate }: { view?: View; rotate?: number } = {},
  ) {
    const { x, y, w, h } = this.#place(box);
    // The writer takes `w` and `h` for the whole picture's, and would stretch it without its own proportions.
    const scale = Math.max(w / width, h / height) * view.zoom;
    const [fullWidth, fullHeight] = [width * scale, height * scale];
    const sizing = {
      type: "crop",
      w,
      h,
      x: (fullWidth - w) * (this.#leftwards ? 1 - view.x : view.x),
      y: (fullHeight - h) * view.y,
    } as const;
    this.#slide.addImage({ data, x, y, w: fullWidth, h: fullHeight, sizing, rotate: this.#turn(rotate) });
  }

  /** Fits the whole picture into the box, at its right. */
  logo({ data, width, height }: Picture, [x, y, w, h]: Box) {
    const scale = Math.min(w / width, h / height);
    const [fullWidth, fullHeight] = [width * scale, height * scale];
    this.stretched(data, [x + w - fullWidth, y + (h - fullHeight) / 2, fullWidth, fullHeight]);
  }
}
