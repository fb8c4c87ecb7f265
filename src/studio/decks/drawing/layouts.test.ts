import { expect, test } from "vitest";
import { resolveBrandKit } from "./brandKit";
import { clean } from "./clean/pipeline";
import { creative } from "./creative/pipeline";
import { editorial } from "./editorial/pipeline";
import { chartBars, embeddedFigure, leadingFigure, milestone } from "./points";
import type { SlideSpec } from "./slideSpec";
import { splitTitleColors } from "./typography";
import { planVariants } from "./variants";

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
  expect(planVariants(editorial, deck(8, 3)).join(" ")).toBe(
    "cover comparison_dark centered_quote hero_full_bleed stat_overlay hero_left_panel editorial_split closing",
  );
  expect(new Set(planVariants(editorial, deck(30, 3)).slice(21, 29))).toEqual(new Set(["editorial_split"]));
  const twoQuotes = deck(4, 3, { 2: { layout_variant: "quote" }, 3: { layout_variant: "quote" } });
  expect(planVariants(editorial, twoQuotes).join(" ")).toBe("cover centered_quote hero_left_panel closing");
});

test("clean and creative decks get a layout that they lack in place of their commonest", () => {
  expect(planVariants(clean, deck(8, 4)).join(" ")).toBe(
    "cover_minimal stat_with_image process_flow three_column_text tech_grid_2x2 process_flow three_column_text closing_clean",
  );
  const broken = deck(6, 1, { 3: { slide_type: "title" }, 4: { slide_type: "closing" } });
  expect(planVariants(creative, broken).join(" ")).toBe(
    "cover_diagonal triple_color_block cover_diagonal closing_gradient stat_giant closing_gradient",
  );
});

test.each([
  ["Growth", ["Growth"]],
  ["One two  three", ["One two ", "three"]],
  ["增长，来自：新市场", ["增长，来自：", "新市场"]],
  ["：增长", ["：增长"]],
])("the title %s is parted into %j", (title, halves) => {
  expect(splitTitleColors(title, "a", "b").map(({ text }) => text)).toEqual(halves);
});

test("figures, milestones and bars are read from the points", () => {
  expect(embeddedFigure(withPoints("$1.2M+ annual revenue"))).toEqual({
    figure: "$1.2M+",
    caption: "annual revenue",
  });
  expect(embeddedFigure(withPoints("Strong growth"))).toEqual({ figure: "Strong", caption: "Title" });
  expect(leadingFigure(withPoints(" ", "35% growth"), 6)).toEqual({ figure: "35%", caption: "growth" });
  expect(milestone("Q1: Launch")).toEqual({ label: "Q1", description: "Launch" });
  expect(chartBars(withPoints("Revenue: 120", "Version 1.2.3", "Cost - 80"))).toEqual([
    { label: "Revenue", value: 120 },
    { label: "Cost", value: 80 },
  ]);
  expect(chartBars(withPoints("Revenue: 120"))).toHaveLength(4);
});

test("no cut parts an emoji, half of which would spoil the file", () => {
  expect(leadingFigure(withPoints("增长快🚀全年"), 4)).toEqual({ figure: "增长快🚀", caption: "全年" });
  expect(embeddedFigure(withPoints("Speed🚀 first")).figure).toBe("Speed🚀");
  expect(chartBars(withPoints("Subscribers📈: 9", "Cost: 3"))[0]?.label).toBe("Subscribers📈");
});

test("a brand keeps a switch that is off, and loses an empty name", () => {
  expect(resolveBrandKit({ company_name: "", show_footer: false })).toEqual({
    ...resolveBrandKit("junk"),
    show_footer: false,
  });
});
