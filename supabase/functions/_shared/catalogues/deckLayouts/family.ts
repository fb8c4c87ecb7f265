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

/** How a family of layouts chooses among its variants. */
export interface LayoutFamily<Variant extends string> {
  cover: Variant;
  closing: Variant;
  /** The variants for the slides between. Their order breaks ties. */
  body: Variant[];
  /** What a slide's own `layout_variant` stands for. */
  aliases: Record<string, Variant>;
  /** The variants that suit the slide, the best first. */
  candidates(slide: SlidePlan): (Variant | false)[];
  isAdmissible(variant: Variant, earlier: Variant[], slideCount: number): boolean;
  /** For a deck so long that no variant is admissible. */
  lastResort: Variant;
  /** Replaces repeated picks by variants that the deck lacks. */
  diversify(picks: Variant[]): Variant[];
  /** A picture that the layout has no place for is not worth making. */
  showsPicture(variant: Variant, slide: SlidePlan): boolean;
}

export const timesPicked = <Variant>(variant: Variant, picks: Variant[]) =>
  picks.filter((pick) => pick === variant).length;

export const notAmongLastTwo = (variant: string, earlier: string[]) => !earlier.slice(-2).includes(variant);

export const isChart = (slide: SlidePlan) =>
  slide.slide_type === "data_chart" || slide.layout_hint === "data-chart";
export const isComparison = (slide: SlidePlan) =>
  slide.slide_type === "comparison" || slide.layout_hint.includes("comparison");
export const hasFewPoints = ({ bullet_points }: SlidePlan) => [1, 2].includes(bullet_points.length);

function pickVariant<Variant extends string>(
  family: LayoutFamily<Variant>,
  slide: SlidePlan,
  slideCount: number,
  earlier: Variant[],
): Variant {
  if (slide.slide_index === 1 || slide.slide_type === "title") return family.cover;
  if (slide.slide_index === slideCount || slide.slide_type === "closing") return family.closing;
  const preferred = Object.entries(family.aliases).find(([alias]) => alias === slide.layout_variant)?.[1];
  const rarestFirst = family.body.toSorted((a, b) => timesPicked(a, earlier) - timesPicked(b, earlier));
  const admissible = [preferred, ...family.candidates(slide), ...rarestFirst].find(
    (variant) => variant && family.isAdmissible(variant, earlier, slideCount),
  );
  return admissible || family.lastResort;
}

/** The variant of each slide. */
export function planVariants<Variant extends string>(
  family: LayoutFamily<Variant>,
  slides: SlidePlan[],
): Variant[] {
  const picks: Variant[] = [];
  for (const slide of slides) picks.push(pickVariant(family, slide, slides.length, picks));
  return family.diversify(picks);
}

/** Gives the commonest variant's first slide to a missing one, until the body shows `target` different ones. */
export function diversifyUpTo<Variant extends string>(
  target: number,
  body: Variant[],
  picks: Variant[],
): Variant[] {
  const result = [...picks];
  const firstSeen = [...new Set(picks.slice(1, -1))].filter((variant) => body.includes(variant));
  const missing = body.filter((variant) => !firstSeen.includes(variant));
  for (const variant of missing.slice(0, Math.max(0, target - firstSeen.length))) {
    const count = (pick: Variant) => timesPicked(pick, result.slice(1, -1));
    const [commonest] = firstSeen.toSorted((a, b) => count(b) - count(a));
    if (!commonest || count(commonest) < 2) break;
    result[result.indexOf(commonest, 1)] = variant;
  }
  return result;
}
