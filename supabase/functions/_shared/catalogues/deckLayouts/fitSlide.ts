import { clipSentences } from "../../clipText.ts";
import { type DeckPoint, lettersIn, linesOf, pointLine } from "./deckPoint.ts";

// How much a slide has room for in letters that can be read, with Chinese characters counted as two.
const LONGEST_POINT = 300;
export const LONGEST_QUOTATION = 800;
const MOST_ON_SLIDE = 1350;
/** On half a comparison, or under the title of a first or last slide. */
const MOST_ON_HALF = 390;
const MOST_SIDE_POINTS = 5;
const LONGEST_CONCLUSION = 200;

function clipLetters(text: string, letters: number) {
  let length = Math.min(text.length, Math.floor(letters));
  while (lettersIn(text.slice(0, length)) > letters) length--;
  return clipSentences(text, length);
}

interface WrittenSlide {
  slide_type: string;
  narrative: string;
  points: DeckPoint[];
  metadata: { left_points?: string[]; right_points?: string[] };
}

/** Cuts a slide's words to what it has room for, and names its points as plain lines too. */
export function fitSlide<Slide extends WrittenSlide>({
  points: named,
  metadata,
  narrative,
  ...slide
}: Slide) {
  const isEnd = ["title", "closing"].includes(slide.slide_type);
  const found = isEnd && named.length === 0 ? linesOf([], metadata).map((text) => ({ text })) : named;
  const isQuotation = slide.slide_type === "quotation" && found.length === 1;
  const most = (count: number, onSlide: number) => Math.min(LONGEST_POINT, onSlide / count);
  const longest = isQuotation ? LONGEST_QUOTATION : most(found.length, isEnd ? MOST_ON_HALF : MOST_ON_SLIDE);
  const points = found.map(({ text, ...point }: DeckPoint) => ({
    ...point,
    text: text && clipLetters(text, Math.max(longest / 2, longest - lettersIn(pointLine(point)))),
  }));
  const half = (lines: string[] = []) =>
    lines
      .slice(0, MOST_SIDE_POINTS)
      .map((line, _, { length }) => clipLetters(line, most(length, MOST_ON_HALF)));
  const { left_points, right_points, ...names } = metadata;
  const sides = { left_points: half(left_points), right_points: half(right_points) };
  return {
    ...slide,
    narrative: found.length > 0 ? clipLetters(narrative, LONGEST_CONCLUSION) : narrative,
    bullet_points: linesOf(points, sides),
    metadata: { ...names, ...sides, points },
  };
}
