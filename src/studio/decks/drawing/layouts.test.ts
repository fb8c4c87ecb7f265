/*
 * Builds whole decks, unzips them and reads the slides' XML with regular expressions, so most
 * tests see what Office would open. Specs made by slide and inOrder go through drawn, which
 * returns the XML of each slide; wordsOf reduces that to bare text and sizesOf to font sizes.
 * Pictures come from functions defined here, so these decks need no network. The remaining tests
 * call the planning, the parting of points and figures, and the fitting directly.
 */
import { strFromU8, unzipSync } from "fflate";
import { expect, test, vi } from "vitest";
import { cleanLayouts } from "../../../../supabase/functions/_shared/catalogues/deckLayouts/clean";
import { creativeLayouts } from "../../../../supabase/functions/_shared/catalogues/deckLayouts/creative";
import {
  figureOf,
  linesOf,
  partFigures,
} from "../../../../supabase/functions/_shared/catalogues/deckLayouts/deckPoint";
import { editorialLayouts } from "../../../../supabase/functions/_shared/catalogues/deckLayouts/editorial";
import {
  type LayoutFamily,
  planVariants,
} from "../../../../supabase/functions/_shared/catalogues/deckLayouts/family";
import { fitSlide } from "../../../../supabase/functions/_shared/catalogues/deckLayouts/fitSlide";
import { slidesWithPicture } from "../../../../supabase/functions/_shared/catalogues/deckLayouts/slidesWithPicture";
import { resolveBrandKit } from "./brandKit";
import { buildDeck } from "./buildDeck";
import { SHADE } from "./editorial/parts";
import type { ImageFetchResult } from "./fetchImage";
import { fittingSize } from "./fitting";
import { barsOf, pointsOf } from "./points";
import { SAMPLE_OUTLINES } from "./sampleOutlines";
import type { SlideSpec } from "./slideSpec";
import { splitTitleColors } from "./typography";

// Each test draws some hundred slides.
vi.setConfig({ testTimeout: 20_000 });

const TEMPLATES = ["business-clean", "creative", "dark-luxury", "editorial-magazine"];

/**
 * A complete spec in which a test names only what matters to it; whatever it passes wins over
 * these defaults.
 */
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
/**
 * The number comes from the position and replaces one that the spec may already have.
 */
const inOrder = (slides: Partial<SlideSpec>[]) =>
  slides.map((spec, index) => slide({ ...spec, slide_index: index + 1 }));

/**
 * SHADE is a real PNG as a data URL, so it can go into the file like a fetched picture.
 */
const anyPicture = async (url: string): Promise<ImageFetchResult> => ({ ok: true, url, data: SHADE });
/**
 * A failure is a result and not a rejection, as with fetchImageAsDataUrl itself.
 */
const noPicture = async (url: string): Promise<ImageFetchResult> => ({ ok: false, url, error: "offline" });

/** The slides as they stand in the file, each with a picture or none with any. */
async function drawn(template_key: string, specs: SlideSpec[], fetchPicture = anyPicture, brand?: unknown) {
  // Even specs without a picture get an address, so that only fetchPicture decides whether there
  // is one to show.
  const pictured = specs.map((spec) => ({ ...spec, image_url: "picture" }));
  const { file } = await buildDeck({ template_key, brand }, pictured, fetchPicture);
  const parts = await partsOf(file);
  // Looked up by number, so the result has the order of the specs. A slide that is absent becomes
  // an empty text, on which the expectations fail with its index.
  return specs.map((_, index) => parts.get(`ppt/slides/slide${index + 1}.xml`) ?? "");
}
/** The words on each slide, without spaces and colons, since a text is parted where its look changes. */
async function wordsOf(...deck: Parameters<typeof drawn>) {
  return (await drawn(...deck)).map((xml) => {
    // Joined with nothing between them, so that a word whose colour changes halfway is whole
    // again.
    const texts = [...xml.matchAll(/<a:t>(.*?)<\/a:t>/gs)].map(([, text]) => text).join("");
    // The ampersand comes last. Undone first, it would turn an escaped "&amp;apos;" into an
    // apostrophe that the text never had. Other entities stay escaped, so sample texts with angle
    // brackets would not be found.
    return bare(texts.replaceAll("&apos;", "'").replaceAll("&amp;", "&"));
  });
}
async function partsOf(file: Blob) {
  const parts = unzipSync(new Uint8Array(await file.arrayBuffer()));
  return new Map(Object.entries(parts).map(([name, part]) => [name, strFromU8(part)]));
}
/**
 * What is looked for has to pass through this as well, or its spaces and colons would keep it from
 * being found.
 */
const bare = (text: string) => text.replace(/[\s:：]/g, "");

/** Slides of every kind with one to six points, as an older outline has them: plain sentences. */
const EVERY_KIND = inOrder([
  {
    slide_type: "title",
    title: "With a bell\u0007 and no sign\uffff",
    bullet_points: ["About: this", "And that"],
  },
  ...[
    "content",
    "section_intro",
    "comparison",
    "timeline",
    "data_chart",
    "figures",
    "steps",
    "quotation",
  ].flatMap((slide_type) =>
    [1, 2, 3, 4, 5, 6].map((count) => ({
      slide_type,
      layout_hint: count % 2 ? "gallery" : "",
      bullet_points: Array.from({ length: count }, (_, index) => `${slide_type} ${count}: about ${index}`),
    })),
  ),
  { bullet_points: [] },
  { slide_type: "closing", bullet_points: ["One: more", "2", "3", "4", "5", "6"] },
]);

test.each(TEMPLATES)("every layout of a %s deck shows all that a point can have", async (template) => {
  // The same slides with structured points: the first has the date 2001, the value 70 and the unit
  // km, the next 2002 and 71. The bullet points stay as they are.
  const named = EVERY_KIND.map((spec) => {
    const points = spec.bullet_points.map((text, index) => ({
      date: `${2001 + index}`,
      label: `Label ${index}`,
      value: `${70 + index}`,
      unit: "km",
      text,
    }));
    return { ...spec, metadata: { points } };
  });
  // Two decks cover both kinds of outline and both cases of the picture: plain sentences with one,
  // structured points without.
  const [older, newer] = [await wordsOf(template, EVERY_KIND), await wordsOf(template, named, noPicture)];
  for (const [index, { metadata, slide_type }] of named.entries()) {
    for (const { text, date, label, value, unit } of metadata.points) {
      // A layout may set the words before the colon apart from the rest, so each part is sought
      // alone. Value and unit are sought as one, such as "70km". The slide type is there for the
      // message of a failure.
      for (const part of text.split(": ")) expect(older[index], slide_type).toContain(bare(part));
      for (const part of [text, date, label, value + unit])
        expect(newer[index], slide_type).toContain(bare(part));
    }
    expect(older[index]).not.toContain("layouterror");
  }
});

test.each<[string, LayoutFamily<string>]>([
  ["clean", cleanLayouts],
  ["creative", creativeLayouts],
  ["editorial", editorialLayouts],
])("the %s family uses all of its layouts", (_, family) => {
  // Sets, because the order and the repeats do not matter here. Equality works both ways: no
  // layout is left unused, and none is planned that the family does not list.
  expect(new Set(planVariants(family, EVERY_KIND))).toEqual(
    new Set([family.cover, ...family.body, family.closing]),
  );
});

test.each(TEMPLATES)("ten real outlines lose no point in a %s deck", async (template) => {
  for (const slides of Object.values(SAMPLE_OUTLINES)) {
    // The bullet points are derived from the structured points, and the spec carries both.
    const specs = inOrder(
      slides.map(({ points = [], metadata = {}, ...spec }) => ({
        ...spec,
        bullet_points: linesOf(points, metadata),
        metadata: { ...metadata, points },
      })),
    );
    const words = await wordsOf(template, specs);
    for (const [index, { title, points = [], metadata = {} }] of slides.entries()) {
      const parts = points.flatMap((point) => [point.date, point.label, figureOf(point), point.text]);
      const { left_header, right_header, left_points = [], right_points = [] } = metadata;
      // A field that a point lacks becomes an empty text, which every text contains, so only what
      // the outline really has is checked.
      for (const part of [title, left_header, right_header, ...left_points, ...right_points, ...parts])
        expect(words[index]).toContain(bare(part ?? ""));
    }
  }
});

test.each(TEMPLATES)("Office finds nothing to repair in any layout of a %s deck", async (template_key) => {
  const specs = EVERY_KIND.map((spec) => ({ ...spec, image_url: "picture", speaker_notes: "Smile" }));
  // The picture is declared as image/jpg, which is not the registered name of JPEG. The check
  // further down makes sure that this name does not reach the list of content types.
  const { file } = await buildDeck({ template_key, brand: null }, specs, async (url) => ({
    ok: true,
    url,
    data: SHADE.replace("image/png", "image/jpg"),
  }));
  const parts = await partsOf(file);

  const types = parts.get("[Content_Types].xml") ?? "";
  // The leading slash is left out, since the names in the zip have none.
  const valuesOf = (name: string) =>
    [...types.matchAll(new RegExp(`${name}="/?([^"]+)"`, "g"))].map(([, value]) => value);
  const [declared, endings] = [valuesOf("PartName"), valuesOf("Extension")];
  // A part that is declared has to exist, and a file in the zip has to have an ending that is
  // declared.
  expect(declared.filter((name) => !parts.has(name ?? ""))).toEqual([]);
  expect([...parts.keys()].filter((name) => !endings.includes(name.split(".").at(-1)))).toEqual([]);
  expect(types).not.toContain("image/jpg");
  expect(parts.get("ppt/notesMasters/notesMaster1.xml")).not.toContain("<p:ph");
  const presentation = parts.get("ppt/presentation.xml") ?? "";
  // The schema of the format prescribes the order of these elements, so the list is compared with
  // its order.
  expect([...presentation.matchAll(/<p:(\w+(?:Lst|Sz))\b/g)].map(([, name]) => name)).toEqual([
    "sldMasterIdLst",
    "notesMasterIdLst",
    "sldIdLst",
    "sldSz",
    "notesSz",
  ]);

  for (const [index] of specs.entries()) {
    const slide = parts.get(`ppt/slides/slide${index + 1}.xml`) ?? "";
    expect(slide).toContain("</a:solidFill><a:effectLst/></p:bgPr>");
    // As many text bodies as shapes. The closing bracket in the pattern keeps p:spPr and p:spTree
    // from being counted.
    expect(slide.match(/<p:txBody>/g)?.length).toBe(slide.match(/<p:sp>/g)?.length);
    // An outline element with nothing in it, in either way of writing it.
    expect(slide).not.toMatch(/<a:ln\b[^>]*(?:\/>|><\/a:ln>)/);
    // XML 1.0 allows no U+FFFF and, below the space, only tab, line feed and carriage return; the
    // title slide of the sample has a bell and a U+FFFF to try this. The last alternative finds
    // paragraph properties after a run, where they must not stand.
    expect(slide).not.toMatch(/\p{Cc}(?<![\t\n\r])|\uffff|<\/a:r><a:pPr/u);
    // Nothing that the notes master could place.
    expect(parts.get(`ppt/notesSlides/notesSlide${index + 1}.xml`)).not.toContain("<p:spPr/>");
  }
});

test("a slide is drawn as what it is, however often, and no two plain neighbours are alike", () => {
  // The first and the last slide become cover and closing whatever their type, so five timelines
  // leave three to look at.
  const timelines = inOrder(Array(5).fill({ slide_type: "timeline", bullet_points: ["2026: Now"] }));
  expect(planVariants(editorialLayouts, timelines).slice(1, -1)).toEqual(
    Array(3).fill("timeline_horizontal"),
  );
  for (const family of [cleanLayouts, creativeLayouts, editorialLayouts] as LayoutFamily<string>[]) {
    const picks = planVariants(family, inOrder(Array(30).fill({ bullet_points: Array(4).fill("Point") })));
    // For the first pick the neighbour is undefined, which equals no layout.
    expect(picks.filter((pick, index) => pick === picks[index - 1])).toEqual([]);
  }
});

test.each(TEMPLATES)(
  "the pictures that are made for a %s deck are those that it shows",
  async (template_key) => {
    // An address of its own for each slide, so that the requests tell which slides show a picture.
    const specs = EVERY_KIND.map((spec) => ({
      ...spec,
      image_url: `https://files.example/${spec.slide_index}`,
    }));
    const shown = new Set<string>();
    // Every request is noted and then fails. A set keeps the order of first requests, so the
    // comparison below covers order as well as choice, and the count of slides without a picture
    // must equal its size.
    const { diagnostics } = await buildDeck({ template_key, brand: null }, specs, (url) => {
      shown.add(url);
      return noPicture(url);
    });
    expect([...shown]).toEqual(slidesWithPicture(template_key, specs).map(({ image_url }) => image_url));
    expect(diagnostics.slides_without_picture).toBe(shown.size);
  },
);

/**
 * The file gives sizes in hundredths of a point: sz="1400" is read as 14. Only runs of a whole
 * size that contain the words are taken.
 */
const sizesOf = (xml: string, words: string) =>
  [...xml.matchAll(/<a:r><a:rPr[^>]* sz="(\d+)00".*?<a:t>(.*?)<\/a:t>/gs)]
    .filter(([, , text]) => text?.includes(words))
    .map(([, size]) => Number(size));

test.each(TEMPLATES)("whatever a model writes can be read in a %s deck", async (template) => {
  const texts = [
    "Customers who switched report considerably fewer outages and recommended it. ".repeat(12),
    "春天换用的客户反映故障明显减少，其中一半已经把这项服务推荐给邻居。".repeat(24),
  ];
  // Two languages, four lengths, five counts and seven kinds make 280 slides, each drawn with and
  // without a picture.
  const kinds = ["title", "content", "timeline", "steps", "figures", "quotation", "comparison"];
  const slides = texts.flatMap((text) =>
    [40, 90, 180, 800].flatMap((length) =>
      [1, 3, 4, 5, 6].flatMap((count) =>
        kinds.map((slide_type) => {
          // The sign ¤ marks the text of a point, so that its size can be told from those of title
          // and label. In a comparison the marked texts go into the two sides and the points stay
          // empty.
          const point = { label: text.slice(0, 12), text: `¤${text.slice(0, length)}` };
          const [points, side] = [Array(count).fill(point), Array(count).fill(point.text)];
          const isComparison = slide_type === "comparison";
          return fitSlide({
            slide_type,
            title: text.slice(0, 60),
            narrative: text.slice(0, 90),
            points: isComparison ? [] : points,
            metadata: isComparison ? { left_points: side, right_points: side } : {},
          });
        }),
      ),
    ),
  );
  // The last slide is drawn as the closing, so one made for that place is added, with the mark as
  // its point.
  const specs = inOrder([...slides, { slide_type: "closing", bullet_points: ["¤"] }]);
  for (const pictures of [anyPicture, noPicture]) {
    // Without a marked run the minimum is Infinity, which passes here; that no point gets lost is
    // for the tests above to show.
    const smallest = (await drawn(template, specs, pictures)).map((xml) => Math.min(...sizesOf(xml, "¤")));
    expect(specs.filter((_, index) => (smallest[index] ?? 0) < 14)).toEqual([]);
  }
});

test.each(TEMPLATES)(
  "no figure of a %s deck is smaller than its name, however long its unit",
  async (template) => {
    const prices = ["$12.50", "$24", "$9"].map((value) => ({
      label: "Plan",
      value,
      unit: "per user and month",
    }));
    const specs = inOrder(
      ["title", "figures", "data_chart", "content", "closing"].map((slide_type) => ({
        slide_type,
        bullet_points: ["", ""],
        metadata: { points: slide_type === "content" ? [prices[0], { text: "Plan" }] : prices },
      })),
    );
    for (const xml of await drawn(template, specs)) {
      // A figure that is not found counts as 0 and so fails against the size of its name.
      const [figure = 0] = sizesOf(xml, "$12.50");
      expect(figure).toBeGreaterThanOrEqual(Math.max(...sizesOf(xml, "Plan")));
    }
  },
);

test.each(TEMPLATES)(
  "without its picture, a slide of a %s deck has its words from side to side",
  async (template) => {
    // Six alike, of which the first and the last are dropped as cover and closing.
    const specs = inOrder(Array(6).fill({ bullet_points: ["¤ one", "¤ two"] }));
    for (const xml of (await drawn(template, specs, noPicture)).slice(1, -1)) {
      // Finds the place and width of boxes with a marked text; the lookahead keeps a match from
      // running on into the next shape. There are 914,400 units to an inch, so some text box has
      // to reach beyond 12 of the slide's 13.333 inches.
      const boxes = [...xml.matchAll(/<a:off x="(\d+)"[^>]*><a:ext cx="(\d+)"(?:(?!<p:sp>).)*¤/gs)];
      const ends = boxes.map(([, x, width]) => (Number(x) + Number(width)) / 914_400);
      expect(Math.max(...ends)).toBeGreaterThan(12);
    }
  },
);

test("an Arabic deck is the mirror image of an English one", async () => {
  const deckOf = (title: string, text: string) =>
    drawn("business-clean", inOrder(Array(3).fill({ title, bullet_points: [text, text, text] })));
  // A width has to begin with a digit other than zero, which passes over frames without extent.
  const placesOf = (xml = "") => [...xml.matchAll(/<a:off x="(\d+)"[^>]*><a:ext cx="([1-9]\d*)"/g)];
  const [, english] = await deckOf("Tea", "Green tea");
  const [, arabic] = await deckOf("شاي", "شاي أخضر");
  const middles = (xml?: string) => placesOf(xml).map(([, x, width]) => Number(x) + Number(width) / 2);
  // Mirroring moves the middle of a box from x to the slide's width less x, whatever the width of
  // the box. Rounding to thousands of units, about a thousandth of an inch, forgives small
  // differences.
  const mirrored = middles(english).map((x) => Math.round((13.333 * 914_400 - x) / 1000));
  expect(middles(arabic).map((x) => Math.round(x / 1000))).toEqual(mirrored);
  expect(arabic).toMatch(/<a:pPr\s+rtl="1"[^>]*algn="r"/);
  expect(english).not.toContain('rtl="1"');

  // One deck with notes in both scripts: the direction is set for each slide's notes, and a number
  // at the start does not hide that the text is Arabic.
  const spoken = [slide({ speaker_notes: "Tea" }), slide({ speaker_notes: "1. شاي" })];
  const { file } = await buildDeck({ template_key: "creative", brand: null }, spoken, noPicture);
  const parts = await partsOf(file);
  const notes = [1, 2].map((index) =>
    parts.get(`ppt/notesSlides/notesSlide${index}.xml`)?.includes('rtl="1"'),
  );
  expect(notes).toEqual([false, true]);
});

// A single word stays whole, Latin titles part at a space and Chinese ones after a colon. With
// nothing before the colon there is nothing to part.
test.each([
  ["Growth", ["Growth"]],
  ["One two  three", ["One two ", "three"]],
  ["增长，来自：新市场", ["增长，来自：", "新市场"]],
  ["：增长", ["：增长"]],
])("the title %s is parted into %j", (title, halves) => {
  // The two colours are mere letters here, since only the texts are compared.
  expect(splitTitleColors(title, "a", "b").map(({ text }) => text)).toEqual(halves);
});

// The first colon followed by a space parts heading and rest; the hyphen, the dash and the time
// 10:30 do not. A rest that is only an amount becomes the figure. Without such a colon the
// sentence stays whole, even if it starts with a number.
test.each([
  ["January 2027: Pilot on ward 4B", "January 2027", "", "Pilot on ward 4B"],
  ["Break-even: at 10:30 - or later", "Break-even", "", "at 10:30 - or later"],
  ["Revenue: $1,200", "Revenue", "$1,200", ""],
  ["60 days to payment", "", "", "60 days to payment"],
  ["2027年1月开始试点", "", "", "2027年1月开始试点"],
])("of the sentence %s only the certain parts are taken", (sentence, heading, figure, text) => {
  // The blank point in front is to be dropped, not returned as an empty one.
  expect(pointsOf(slide({ bullet_points: [" ", sentence] }))).toEqual([
    { date: "", heading, figure, unit: "", text },
  ]);
});

// A short unit such as km or € stays with its number, while longer wording is set apart. Without a
// number the whole sentence counts as wording.
test.each([
  ["14,200 km", "14,200 km", ""],
  ["$12.50 per user and month", "$12.50", "per user and month"],
  ["12,50 € im Monat", "12,50 €", "im Monat"],
  ["3 to 5 weeks until launch", "3 to 5", "weeks until launch"],
  ["1.2万元每人每年", "1.2万元", "每人每年"],
  ["1,234,567,890", "1,234,567,890", ""],
  ["Ask us for a price", "", "Ask us for a price"],
])("of the figure %s, %j is set large", (whole, figure, unit) => {
  expect(partFigures([whole])).toEqual([{ figure, unit }]);
});

test("figures of one slide are parted alike", () => {
  const units = partFigures(["5 visitors", "12 visitors", "35%", "Free"]).map(({ unit }) => unit);
  expect(units).toEqual(["visitors", "visitors", "", ""]);
});

test("only numbers of one unit make bars", () => {
  const bars = (...figures: string[]) =>
    barsOf(figures.map((figure) => ({ date: "", heading: "", figure, unit: "", text: "" })));
  // Shortened amounts are multiplied out, so that $2k and $1.5M can stand beside $1,200.
  expect(bars("$1,200", "$2k", "$1.5M")).toEqual([1200, 2000, 1_500_000]);
  expect(bars("9000元", "1.2万元")).toEqual([9000, 12_000]);
  // Here all three share the same Mio., so the numbers are compared as they are written.
  expect(bars("1,25 Mio. €", "1,4 Mio. €", "2 Mio. €")).toEqual([1.25, 1.4, 2]);
  // A narrow no-break space parts the thousands here; in the next case the zero in front shows
  // that the comma is a decimal one.
  expect(bars("1\u202f500 €", "980 €")).toEqual([1500, 980]);
  expect(bars("0,980 t", "1,4 t")).toEqual([0.98, 1.4]);
  // No bars at all rather than wrong ones: "1.500 €" may mean 1500 or 1.5, and negative amounts,
  // ranges, mixed units and a lacking figure give null as well.
  for (const figures of [
    ["1.500 €", "980 €"],
    ["1,250 Mio. €", "1,4 Mio. €"],
    ["2 mil €", "900 €"],
    ["-3,5 %", "-1 %"],
    ["3–5 %", "4–6 %"],
    ["$1,200", "35%"],
    ["$1,200", ""],
  ])
    expect(bars(...figures), figures.join()).toBeNull();
});

test("a text is set smaller only when its box is too small for it", () => {
  // At 18 points a line of 3.7 inches holds 14.8 ems. The first text takes about 10 and stays on
  // one line; the second needs two, which are 0.61 inches high in a box of 0.5.
  const sizeOf = (text: string) => fittingSize([text], 3.7, 0.5, 18);
  expect(sizeOf("Cargo, for families")).toBe(18);
  expect(sizeOf("Repairs at your own front door within 24 hours")).toBeLessThan(18);
  // A word that would have to be broken counts as far too many lines, so the size drops until it
  // fits in one, at 86.
  expect(fittingSize(["Subscription"], 8, 3.6, 120)).toBeLessThan(90);
});

test("a brand keeps a switch that is off, and beside the user's own logo our name stands nowhere", async () => {
  // The empty name gives way to the default, but false is a choice and has to survive, so the two
  // cannot be told by falsiness alone.
  expect(resolveBrandKit({ company_name: "", show_footer: false })).toEqual({
    ...resolveBrandKit("junk"),
    show_footer: false,
  });
  for (const template of TEMPLATES)
    for (const words of await wordsOf(template, EVERY_KIND, noPicture, { logo_url: "logo" }))
      expect(words).not.toMatch(/zumi/i);
});
