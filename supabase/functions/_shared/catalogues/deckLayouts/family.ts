import { lettersIn } from "./deckPoint.ts";

/** What the choice of a slide's layout depends on. */
export interface SlidePlan {
  /** The first slide is 1. */
  slide_index: number;
  slide_type: string;
  bullet_points: string[];
  layout_hint: string;
  /** A preference, which each template maps onto its own layouts. */
  layout_variant?: string | null;
}

/** A slide that is made to show something of its own kind, and not just points. */
type SlideKind = "comparison" | "timeline" | "data_chart" | "figures" | "steps" | "quotation";

/** With how many points a layout looks as it should, and with how much text if a picture stands beside it. */
export interface Room {
  points: [fewest: number, most: number];
  letters?: number;
}

/** How a family of layouts chooses among its variants. */
export interface LayoutFamily<Variant extends string> {
  cover: Variant;
  closing: Variant;
  /** The variants for the slides between. Their order breaks ties. */
  body: Variant[];
  /** The variant for each kind. All other slides get those of `room`. */
  kinds: Record<SlideKind, Variant>;
  room: Partial<Record<Variant, Room>>;
  /** What a slide's own `layout_variant` stands for. */
  aliases: Record<string, Variant>;
  /** The variants that suit a slide of no special kind, the best first. */
  candidates(slide: SlidePlan): (Variant | false)[];
  isAdmissible(variant: Variant, earlier: Variant[]): boolean;
  /** Has room for any slide. */
  lastResort: Variant;
  /** Replaces repeated picks by variants that the deck lacks, where those suit the slide. */
  diversify(picks: Variant[], suits: (variant: Variant, index: number) => boolean): Variant[];
  /** A picture that the layout has no place for is not worth making. */
  picturedVariants: Variant[];
}

export const timesPicked = <Variant>(variant: Variant, picks: Variant[]) =>
  picks.filter((pick) => pick === variant).length;

export const notAmongLastTwo = (variant: string, earlier: string[]) => !earlier.slice(-2).includes(variant);

/** Older outlines say in the hint what their slides show. */
const HINTED_KINDS: [string, SlideKind][] = [
  ["comparison", "comparison"],
  ["timeline", "timeline"],
  ["data-chart", "data_chart"],
  ["process", "steps"],
];

function kindOf<Variant extends string>(
  { kinds }: LayoutFamily<Variant>,
  { slide_type, layout_hint, bullet_points }: SlidePlan,
): SlideKind | undefined {
  const isKind = (type: string): type is SlideKind => Object.hasOwn(kinds, type);
  if (bullet_points.length === 0 || (slide_type === "quotation" && bullet_points.length > 1))
    return undefined;
  return isKind(slide_type) ? slide_type : HINTED_KINDS.find(([hint]) => layout_hint.includes(hint))?.[1];
}

/** Whether the variant shows the slide as what it is, with all of its points. */
function suits<Variant extends string>(family: LayoutFamily<Variant>, variant: Variant, slide: SlidePlan) {
  const kind = kindOf(family, slide);
  if (kind) return variant === family.kinds[kind];
  const room = family.room[variant];
  if (!room) return false;
  const { length } = slide.bullet_points;
  const [fewest, most] = room.points;
  return (
    length >= fewest &&
    length <= most &&
    lettersIn(slide.bullet_points.join("")) <= (room.letters ?? Infinity)
  );
}

function pickVariant<Variant extends string>(
  family: LayoutFamily<Variant>,
  slide: SlidePlan,
  slideCount: number,
  earlier: Variant[],
): Variant {
  if (slide.slide_index === 1 || slide.slide_type === "title") return family.cover;
  if (slide.slide_index === slideCount || slide.slide_type === "closing") return family.closing;
  const preferred = Object.entries(family.aliases).find(([alias]) => alias === slide.layout_variant)?.[1];
  const suitable = family.body
    .filter((variant) => suits(family, variant, slide))
    .toSorted((a, b) => timesPicked(a, earlier) - timesPicked(b, earlier));
  const admissible = [preferred, ...family.candidates(slide), ...suitable].find(
    (variant) => variant && suitable.includes(variant) && family.isAdmissible(variant, earlier),
  );
  const unlikeTheLast = suitable.find((variant) => variant !== earlier.at(-1));
  return admissible || (unlikeTheLast ?? suitable[0] ?? family.lastResort);
}

/** The variant of each slide. */
export function planVariants<Variant extends string>(
  family: LayoutFamily<Variant>,
  slides: SlidePlan[],
): Variant[] {
  const picks: Variant[] = [];
  for (const slide of slides) picks.push(pickVariant(family, slide, slides.length, picks));
  return family.diversify(picks, (variant, index) => {
    const slide = slides[index];
    return slide !== undefined && suits(family, variant, slide);
  });
}

/** Gives a slide of the commonest variant to a missing one, until the body shows `target` different ones. */
export function diversifyUpTo<Variant extends string>(
  target: number,
  body: Variant[],
  picks: Variant[],
  suits: (variant: Variant, index: number) => boolean,
): Variant[] {
  const result = [...picks];
  const isBody = (pick: Variant, index: number) =>
    index > 0 && index < picks.length - 1 && body.includes(pick);
  const places = picks.flatMap((pick, index) => (isBody(pick, index) ? [index] : []));
  const count = (index: number) => places.filter((other) => result[other] === result[index]).length;
  const different = () => new Set(places.map((index) => result[index]));
  for (const variant of body.filter((variant) => !different().has(variant))) {
    const [commonest] = places
      .filter((index) => count(index) > 1 && suits(variant, index))
      .toSorted((a, b) => count(b) - count(a));
    if (different().size < target && commonest) result[commonest] = variant;
  }
  return result;
}
