/*
 * Turns slide specs into a presentation file, with a report on its pictures. The template key
 * picks a pipeline, which plans one layout for each slide from the whole list of specs. Palette,
 * brand, logo and text direction are settled once for the deck; the slides are then drawn one
 * after another, each through its own canvas. The picture loader is shared by the logo and all
 * slides, and its record of fetches is read after the last slide.
 */
import PptxGenJS from "pptxgenjs";
import { planVariants } from "../../../../supabase/functions/_shared/catalogues/deckLayouts/family";
import { resolveBrandKit } from "./brandKit";
import { Canvas, DECK_SLIDE_HEIGHT, DECK_SLIDE_WIDTH } from "./Canvas";
import { clean } from "./clean/pipeline";
import { creative } from "./creative/pipeline";
import { editorial } from "./editorial/pipeline";
import { fetchImageAsDataUrl, type ImageFetchResult } from "./fetchImage";
import { legibleLogo } from "./legibleLogo";
import { type DeckPalette, getDeckPalette } from "./palettes";
import { pictureLoader } from "./picture";
import type { Pipeline } from "./sheet";
import type { SlideSpec } from "./slideSpec";
import { runsLeftwards } from "./typography";
import { validFile } from "./validFile";

const LAYOUT = "WIDE16x9";
const PRESENTATION_TYPE = "application/vnd.openxmlformats-officedocument.presentationml.presentation";

function layoutsFor(templateKey: string | null, specs: SlideSpec[], palette: DeckPalette) {
  // The type parameter ties the planned variants to the renderers of the same pipeline. The card
  // looks are worked out here from the palette, once for the deck, so a layout cannot count on
  // them changing between slides.
  const plan = <Variant extends string>(pipeline: Pipeline<Variant>) => ({
    places: pipeline.places,
    cards: pipeline.cards(palette),
    layouts: planVariants(pipeline.family, specs).map((variant) => ({
      draw: pipeline.renderers[variant],
      showsPicture: pipeline.family.picturedVariants.includes(variant),
    })),
  });
  if (templateKey === "business-clean") return plan(clean);
  // A null or unknown key gets the editorial look.
  return templateKey === "creative" ? plan(creative) : plan(editorial);
}

function diagnosticsOf(fetches: ImageFetchResult[], slideCount: number, slidesWithoutPicture: number) {
  // The samples stop at five but the count does not: of 20 fetches with 8 failures, 12 succeeded,
  // 8 failed and 5 are listed.
  const failures = fetches.flatMap((result) =>
    result.ok ? [] : { url: result.url.slice(-80), error: result.error },
  );
  return {
    total_images: fetches.length,
    succeeded: fetches.length - failures.length,
    failed_count: failures.length,
    failed_samples: failures.slice(0, 5),
    composed_slides: slideCount,
    expected_slides: slideCount,
    /** Although their layout has a place for one. */
    slides_without_picture: slidesWithoutPicture,
  };
}

/**
 * Draws the slides into a presentation file. Neither a missing picture nor a layout that fails stops it.
 * Load this module with `import()`: it brings the presentation writer.
 */
export async function buildDeck(
  project: { template_key: string | null; brand: unknown },
  specs: SlideSpec[],
  fetchImage = fetchImageAsDataUrl,
) {
  const presentation = new PptxGenJS();
  // The writer rejects a layout name it does not know, so the size has to be defined before it is
  // chosen.
  presentation.defineLayout({ name: LAYOUT, width: DECK_SLIDE_WIDTH, height: DECK_SLIDE_HEIGHT });
  presentation.layout = LAYOUT;
  const palette = getDeckPalette(project.template_key);
  const brand = resolveBrandKit(project.brand);
  // Otherwise the file's properties name the writer.
  Object.assign(presentation, {
    title: specs[0]?.title ?? "",
    author: brand.company_name,
    company: "",
    subject: "",
  });
  const { layouts, ...look } = layoutsFor(project.template_key, specs, palette);
  // One direction holds for the whole deck, and it takes more than half of the titles to turn it:
  // 3 of 5 do, 2 of 4 do not.
  const leftwards = specs.filter(({ title }) => runsLeftwards(title)).length > specs.length / 2;
  const { fetches, load } = pictureLoader(fetchImage);
  const ownLogo = await load(brand.logo_url);
  const logo = ownLogo && (await legibleLogo(ownLogo, palette));
  let slidesWithoutPicture = 0;

  for (const [index, spec] of specs.entries()) {
    const slide = presentation.addSlide();
    slide.background = { color: palette.bg_primary };
    const canvas = new Canvas(slide, leftwards);
    // Without a planned layout the slide keeps its background and its notes, and nothing is drawn
    // on it.
    const layout = layouts[index];
    const picture = layout?.showsPicture ? await load(spec.image_url) : null;
    if (layout?.showsPicture && !picture) slidesWithoutPicture++;
    try {
      // The result is not awaited: a layout has to finish drawing before it returns, or its
      // failure would miss the catch below.
      layout?.draw({ canvas, spec, picture, logo, palette, brand, ...look });
      if (spec.speaker_notes) slide.addNotes(spec.speaker_notes);
    } catch (error) {
      console.error("[studio/decks] drawing a slide failed:", error);
      const notice = `Slide ${spec.slide_index}: ${spec.title} (layout error)`;
      // What the layout drew before it failed stays on the slide, under this notice. The speaker
      // notes are left out, since they are added after the drawing.
      canvas.text(notice, [0.5, 3, 12.3, 1.5], { size: 24, color: palette.fg_primary });
    }
  }

  const written = await presentation.write({ outputType: "arraybuffer" });
  if (!(written instanceof ArrayBuffer)) throw new Error("The presentation could not be written.");
  return {
    file: new Blob([validFile(written)], { type: PRESENTATION_TYPE }),
    diagnostics: diagnosticsOf(fetches, specs.length, slidesWithoutPicture),
  };
}
