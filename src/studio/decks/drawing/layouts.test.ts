import { expect, test } from "vitest";
import { cleanLayouts } from "../../../../supabase/functions/_shared/catalogues/deckLayouts/clean";
import { creativeLayouts } from "../../../../supabase/functions/_shared/catalogues/deckLayouts/creative";
import { editorialLayouts } from "../../../../supabase/functions/_shared/catalogues/deckLayouts/editorial";
import { planVariants } from "../../../../supabase/functions/_shared/catalogues/deckLayouts/family";
import { slidesWithPicture } from "../../../../supabase/functions/_shared/catalogues/deckLayouts/slidesWithPicture";
import { resolveBrandKit } from "./brandKit";
import { buildDeck } from "./buildDeck";
import { chartBars, embeddedFigure, labelled, leadingFigure, milestone } from "./points";
import type { SlideSpec } from "./slideSpec";
import { fittingSize, splitTitleColors } from "./typography";

const slide = (more: Partial<SlideSpec>): SlideSpec => ({
  slide_index: 2,
  slide_type: "content",
  title: "Title",
  bullet_points: [],
  narrative: "",
  speaker_notes: "",
  image_url: null,
  layout_hint: "",
  layout_variant: null,
  metadata: null,
  ...more,
});
const withPoints = (...bullet_points: string[]) => slide({ bullet_points });
const deck = (length: number, points: number, more: Record<number, Partial<SlideSpec>> = {}) =>
  Array.from({ length }, (_, index) =>
    slide({ slide_index: index + 1, bullet_points: Array(points).fill("Point"), ...more[index + 1] }),
  );

test("an editorial deck repeats no layout while an unused one is left", () => {
  expect(planVariants(editorialLayouts, deck(8, 3)).join(" ")).toBe(
    "cover comparison_dark centered_quote hero_full_bleed stat_overlay hero_left_panel editorial_split closing",
  );
  expect(new Set(planVariants(editorialLayouts, deck(30, 3)).slice(21, 29))).toEqual(
    new Set(["editorial_split"]),
  );
  const twoQuotes = deck(4, 3, { 2: { layout_variant: "quote" }, 3: { layout_variant: "quote" } });
  expect(planVariants(editorialLayouts, twoQuotes).join(" ")).toBe(
    "cover centered_quote hero_left_panel closing",
  );
});

test("clean and creative decks get a layout that they lack in place of their commonest", () => {
  expect(planVariants(cleanLayouts, deck(8, 4)).join(" ")).toBe(
    "cover_minimal stat_with_image process_flow three_column_text tech_grid_2x2 process_flow three_column_text closing_clean",
  );
  const broken = deck(6, 1, { 3: { slide_type: "title" }, 4: { slide_type: "closing" } });
  expect(planVariants(creativeLayouts, broken).join(" ")).toBe(
    "cover_diagonal triple_color_block cover_diagonal closing_gradient stat_giant closing_gradient",
  );
});

test.each(["business-clean", "creative", "dark-luxury", "editorial-magazine"])(
  "the pictures that are made for a %s deck are those that it shows",
  async (template_key) => {
    const kinds = ["content", "section_intro", "data_chart", "comparison", "timeline"];
    const specs = deck(14, 4).map((spec, index) => ({
      ...spec,
      slide_type: kinds[index % kinds.length] ?? "",
      image_url: `https://files.example/${spec.slide_index}`,
    }));
    const shown = new Set<string>();
    await buildDeck({ template_key, brand: null }, specs, async (url) => {
      shown.add(url);
      return { ok: false, url, error: "offline" };
    });
    expect([...shown]).toEqual(slidesWithPicture(template_key, specs).map(({ image_url }) => image_url));
  },
);

test.each([
  ["Growth", ["Growth"]],
  ["One two  three", ["One two ", "three"]],
  ["增长，来自：新市场", ["增长，来自：", "新市场"]],
  ["：增长", ["：增长"]],
])("the title %s is parted into %j", (title, halves) => {
  expect(splitTitleColors(title, "a", "b").map(({ text }) => text)).toEqual(halves);
});

test.each([
  ["35% growth", "35%", "growth"],
  ["$1.2M+ annual revenue", "$1.2M+", "annual revenue"],
  ["Q1: 12,400", "12,400", "Q1"],
  ["Trips stay under 8 km since 2019", "8", "Trips stay under 8 km since 2019"],
  ["增长快🚀全年", "增长快🚀全年", ""],
])("the point %s is drawn as the figure %s", (point, figure, caption) => {
  expect(leadingFigure(withPoints(" ", point))).toEqual({ figure, caption });
  expect(embeddedFigure(withPoints(point))).toEqual({ figure, caption: caption || "Title" });
});

test("labels, milestones and bars are read from the points", () => {
  expect(labelled("Break-even: at 10:30 - or later", "")).toEqual({
    label: "Break-even",
    description: "at 10:30 - or later",
  });
  expect(milestone("Q1 2027: Launch")).toEqual({ label: "Q1 2027", description: "Launch" });
  expect(milestone("Q1 Launch")).toEqual({ label: "Q1", description: "Launch" });
  expect(
    chartBars(withPoints("Revenue 2026: $1,200", "Version 1.2.3", "Cost - 2k", "Open 24 hours")),
  ).toEqual([
    { label: "Revenue 2026", value: 1200, amount: "$1,200" },
    { label: "Cost", value: 2000, amount: "2k" },
  ]);
  expect(chartBars(withPoints("Revenue: 120"))).toHaveLength(4);
});

test("a text is set smaller only when its box is too small for it", () => {
  const sizeOf = (text: string) => fittingSize([text], 3.7, 0.5, { size: 18 });
  expect(sizeOf("Cargo, for families")).toBe(18);
  expect(sizeOf("Repairs at your own front door within 24 hours")).toBeLessThan(18);
  expect(fittingSize(["Subscription"], 8, 3.6, { size: 120 })).toBeLessThan(90);
  expect(fittingSize(["“"], 2, 2, { size: 200 })).toBe(200);
});

test("a brand keeps a switch that is off, and loses an empty name", () => {
  expect(resolveBrandKit({ company_name: "", show_footer: false })).toEqual({
    ...resolveBrandKit("junk"),
    show_footer: false,
  });
});
