/*
 * Plans the whole deck with the layout family of the template and keeps the slides whose variant
 * is among that family's picturedVariants. The second export narrows this to slides with an empty
 * or absent image_url.
 */
import { cleanLayouts } from "./clean.ts";
import { creativeLayouts } from "./creative.ts";
import { editorialLayouts } from "./editorial.ts";
import { type LayoutFamily, planVariants, type SlidePlan } from "./family.ts";

/** The slides whose picture the template shows. */
export function slidesWithPicture<Slide extends SlidePlan>(template: string, slides: Slide[]): Slide[] {
  function choose<Variant extends string>(family: LayoutFamily<Variant>) {
    // Variants pair with slides by position, so the filter must take one per slide, kept or not.
    const variants = planVariants(family, slides).values();
    return slides.filter(() => {
      const { value } = variants.next();
      return value !== undefined && family.picturedVariants.includes(value);
    });
  }
  if (template === "business-clean") return choose(cleanLayouts);
  return template === "creative" ? choose(creativeLayouts) : choose(editorialLayouts);
}

/** Those of them that have none, as the picture service failed. */
export const slidesWithoutPicture = <Slide extends SlidePlan & { image_url?: string | null }>(
  template: string,
  slides: Slide[],
): Slide[] => slidesWithPicture(template, slides).filter(({ image_url }) => !image_url);
