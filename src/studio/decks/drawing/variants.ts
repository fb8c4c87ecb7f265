import type { BrandPlaces, Renderer } from "./sheet";
import type { SlideSpec } from "./slideSpec";

/** How a family of layouts chooses among its variants. */
export interface Choosing<Variant extends string> {
  cover: Variant;
  closing: Variant;
  /** The variants for the slides between. Their order breaks ties. */
  body: Variant[];
  /** What a slide's own `layout_variant` stands for. */
  aliases: Record<string, Variant>;
  /** The variants that suit the slide, the best first. */
  candidates(spec: SlideSpec): (Variant | false)[];
  isAdmissible(variant: Variant, earlier: Variant[], slideCount: number): boolean;
  /** For a deck so long that no variant is admissible. */
  lastResort: Variant;
}

/** A family of layouts. */
export interface Pipeline<Variant extends string> {
  choosing: Choosing<Variant>;
  /** Replaces repeated picks by variants that the deck lacks. */
  diversify(picks: Variant[]): Variant[];
  renderers: Record<Variant, Renderer>;
  places: BrandPlaces;
}

export const timesPicked = <Variant>(variant: Variant, picks: Variant[]) =>
  picks.filter((pick) => pick === variant).length;

export const notAmongLastTwo = (variant: string, earlier: string[]) => !earlier.slice(-2).includes(variant);

export const isChart = (spec: SlideSpec) =>
  spec.slide_type === "data_chart" || spec.layout_hint === "data-chart";
export const isComparison = (spec: SlideSpec) =>
  spec.slide_type === "comparison" || spec.layout_hint.includes("comparison");
export const hasFewPoints = ({ bullet_points }: SlideSpec) => [1, 2].includes(bullet_points.length);

function pickVariant<Variant extends string>(
  choosing: Choosing<Variant>,
  spec: SlideSpec,
  slideCount: number,
  earlier: Variant[],
): Variant {
  if (spec.slide_index === 1 || spec.slide_type === "title") return choosing.cover;
  if (spec.slide_index === slideCount || spec.slide_type === "closing") return choosing.closing;
  const preferred = Object.entries(choosing.aliases).find(([alias]) => alias === spec.layout_variant)?.[1];
  const rarestFirst = choosing.body.toSorted((a, b) => timesPicked(a, earlier) - timesPicked(b, earlier));
  const admissible = [preferred, ...choosing.candidates(spec), ...rarestFirst].find(
    (variant) => variant && choosing.isAdmissible(variant, earlier, slideCount),
  );
  return admissible || choosing.lastResort;
}

/** The variant of each slide. */
export function planVariants<Variant extends string>(
  pipeline: Pipeline<Variant>,
  specs: SlideSpec[],
): Variant[] {
  const picks: Variant[] = [];
  for (const spec of specs) picks.push(pickVariant(pipeline.choosing, spec, specs.length, picks));
  return pipeline.diversify(picks);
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
