/*
 * Picks a drawn figure to suit an image prompt. The figures are put together once, when the module
 * loads, from the shared body parts and a few shapes of their own, each as a pair of backdrop
 * colours and one string of SVG. A lookup then only tests the prompt against an ordered list of
 * keywords and returns one of these shared objects, falling back on the geometric figure.
 */
import { body, bothSides, eyes, face, line, oval, shape } from "./bodyParts.ts";

/**
 * The figure is a run of SVG elements without an svg root, in the coordinates of the body parts,
 * where x = 200 is the middle.
 */
type Character = { backdrop: [top: string, bottom: string]; figure: string };

/**
 * Layers are given from back to front, since SVG paints later elements over earlier ones. Changing
 * their order changes what is hidden.
 */
const character = (top: string, bottom: string, ...layers: string[]): Character => ({
  backdrop: [top, bottom],
  figure: layers.join(""),
});

const FAIR = "#f6d2b6";
const TAN = "#e5b48e";
const BLACK = "#221c24";
const BROWN = "#4a3028";
const CHARCOAL = "#3a3e4a";
const MINT = "#6fd0b0";
const CREAM = "#f3dfb8";
const FOX = "#e8691f";
const GOLD = "#ffc93c";

/**
 * Both hairstyles are drawn to fit the head that face makes and come after it in each figure that
 * uses them.
 */
const SHORT_HAIR = "M143 174q-16-72 40-82 14-10 40-2 50 6 34 84l-10-36q-42 8-86-8-14 14-18 44z";
const PARTED_FRINGE = "M140 182q-10-88 60-88t60 88q-10-36-42-56-26 34-66 36z";
/**
 * The white shirt comes first and the mirrored lapels lie over its edges. The whole piece has to
 * follow body, whose torso would cover it.
 */
const JACKET_FRONT =
  shape("M179 252q21 26 42 0l6 6-27 112-27-112z", "#fff") +
  bothSides(shape("M178 254l-22 14 8 26-8 8 44 80z", "#2b2e38"));

/**
 * Each row is x, y and radius. The zero defaults serve the type checker, which sees plain number
 * arrays; every row has all three values.
 */
const OFFICE_LIGHTS = [
  [90, 110, 30],
  [318, 150, 38],
  [300, 85, 18],
  [60, 300, 40],
  [345, 380, 30],
]
  .map(([x = 0, y = 0, radius = 0]) => oval(x, y, radius, radius, "#fff4"))
  .join("");

/**
 * SVG applies the rightmost transform first, so each petal turns about its own origin and is then
 * moved into place; the other order would swing it away from its position. Steps of 50 degrees
 * give the eight petals angles from 0 to 350, no two alike.
 */
const PETALS = [
  [95, 100],
  [305, 120],
  [85, 230],
  [320, 240],
  [60, 420],
  [345, 470],
  [80, 620],
  [320, 660],
]
  .map(
    ([x, y], index) =>
      `<path transform="translate(${x} ${y}) rotate(${index * 50})" d="M0 0q16-4 18 14-16 4-18-14z" fill="#ff8fbd"/>`,
  )
  .join("");

/**
 * Long hair needs two layers: the back goes in before the body, so that neck and shoulders cover
 * it, and the fringe after the face.
 */
const WOMAN = character(
  "#e9ebf0",
  "#bfc4d0",
  shape("M134 165q0-74 66-74t66 74q0 60 14 108-80 24-160 0 14-48 14-108z", BLACK),
  body({ skin: FAIR, top: "#f7ecd6", legs: "#6f8db3", shoes: "#fff" }),
  line("M177 258q23 30 46 0", "#e2d2b2", 7),
  bothSides(line("M165 305v165M188 305v165", "#e9dbbf", 3)),
  face({ skin: FAIR, hair: BLACK }),
  shape(PARTED_FRINGE, BLACK),
);

/**
 * The shading along the jaw is translucent black, so it works on the skin beneath and has to
 * follow the face.
 */
const MAN = character(
  "#e6eaef",
  "#b7c0cc",
  body({ skin: TAN, top: "#27406e", legs: "#b9a383", shoes: "#fff" }),
  bothSides(shape("M180 248l20 24-18 16-14-26z", "#3a5890")),
  line("M200 276v208", "#3a5890", 5),
  face({ skin: TAN, hair: BLACK }),
  shape("M149 195q14 34 51 33 37 1 51-33-10 38-51 43-41-5-51-43z", "#0002"),
  shape(SHORT_HAIR, BLACK),
);

const BUSINESSWOMAN = character(
  "#cfe0ee",
  "#93abc4",
  OFFICE_LIGHTS,
  shape("M133 165q0-74 67-74t67 74q8 66-22 72h-90q-30-6-22-72z", BROWN),
  body({ skin: FAIR, top: CHARCOAL, legs: "#2b2e38", shoes: BLACK }),
  JACKET_FRONT,
  face({ skin: FAIR, hair: BROWN }),
  shape(PARTED_FRINGE, BROWN),
  bothSides(oval(145, 196, 4, 4, "#fff")),
);

/**
 * The tie comes after the jacket front, whose white shirt would otherwise hide it.
 */
const BUSINESSMAN = character(
  "#c9d8e6",
  "#8499b3",
  OFFICE_LIGHTS,
  body({ skin: TAN, top: CHARCOAL, legs: "#2b2e38", shoes: BLACK }),
  JACKET_FRONT,
  shape("M192 267h16l-4 14 7 56-11 32-11-32 7-56z", "#23408a"),
  face({ skin: TAN, hair: BROWN }),
  shape(SHORT_HAIR, BROWN),
);

const HERO = character(
  "#ffd9ea",
  "#a996ee",
  PETALS,
  shape(
    "M140 228l-6-36-16 6 12-44-16-6 28-30-6-22 34 2 22-26 18 18 36-8 2 24 30 14-12 20 18 44-18-4-6 48z",
    "#8ea9dc",
  ),
  body({ skin: "#fde3d2", top: "#1b1d2b", legs: "#1b1d2b", shoes: "#22d3ee" }),
  bothSides(line("M178 254l22 34v196M140 280l26 44v70", "#22d3ee", 4)),
  face({ skin: "#fde3d2", hair: "#7d95c8", iris: "#8b5cf6", eyeSize: 10 }),
  shape("M140 186q-8-88 60-88t60 88l-16-44-8 14-18-28-14 38-18-38-18 28-8-14z", "#c3d5f5"),
);

/**
 * Made without body or face. The last shape is a half disc with the head's radius of 72, running
 * from x = 128 to 272, so it exactly covers the upper half of the circle before it.
 */
const GEOMETRY = character(
  "#ffffff",
  "#f6f8f6",
  bothSides(shape("M150 500h42v220h-42z", CREAM) + shape("M192 706v44h-66z", MINT)),
  bothSides(shape("M128 262v170h-52z", CREAM) + oval(102, 462, 22, 22, MINT)),
  shape("M136 262h128v128h-128z", MINT),
  shape("M156 262h88l-44 66z", CREAM),
  shape("M200 380l84 130h-168z", MINT),
  oval(200, 176, 72, 72, CREAM),
  shape("M128 176a72 72 0 0 1 144 0z", MINT),
);

/**
 * The head's fill refers to the gradient by its id, so "ball" has to be the same in both places
 * and unique in the document that holds the figure.
 */
const EMOJI = character(
  "#ffb199",
  "#ff6f91",
  `<radialGradient id="ball" cx=".38" cy=".3" r=".8"><stop stop-color="#fff09a"/><stop offset="1" stop-color="#ffa91f"/></radialGradient>`,
  body({ skin: GOLD, top: "#7c5cf0", legs: "#fff4e6", shoes: "#7c5cf0" }),
  oval(200, 178, 94, 92, "url(#ball)"),
  bothSides(
    oval(175, 160, 20, 25, "#fff") +
      oval(141, 200, 15, 10, "#ff6f6f66") +
      line("M156 124q14-11 30-5", "#a5611a", 5),
  ),
  eyes("#6b3d17", 13, 163),
  shape("M162 203q38 10 76 0-6 40-38 40t-38-40z", "#7a2e1d"),
  oval(200, 233, 18, 9, "#ff7d7d"),
);

/**
 * The tail comes before the body, so it appears behind it, and it is not mirrored. The ears
 * likewise precede the head, which covers their bases.
 */
const FOX_MASCOT = character(
  "#ffe0a3",
  "#ffa552",
  shape("M240 520q130 20 128-170-40 20-128 110z", FOX),
  shape("M368 350q2 50-14 88l-14-22-22 4 2-32z", "#fff6ea"),
  body({ skin: FOX, top: "#1f9d8f", legs: FOX, shoes: BROWN }),
  shape("M166 236h68l-4 26-30 46-30-46z", "#fff6ea"),
  bothSides(
    shape("M128 150q-14-46-2-78 40 10 58 44z", FOX) + shape("M138 130q-6-24-1-42 20 8 30 26z", BROWN),
  ),
  shape("M108 194q20-20 20-44 20-44 72-44t72 44q0 24 20 44-36 56-92 56t-92-56z", FOX),
  shape("M108 194q60-20 92 12 32-32 92-12-36 56-92 56t-92-56z", "#fff6ea"),
  eyes(BROWN, 9, 168),
  oval(200, 204, 11, 8, BLACK),
  bothSides(line("M200 210q-2 20-22 10", BLACK, 3)),
);

/**
 * The first match wins, so style words stand before the plain ones: "an anime woman" gives the
 * hero, not the woman. The word boundaries keep "man" from matching inside "woman", and "fox"
 * inside "foxglove".
 */
const BY_KEYWORD: [RegExp, Character][] = [
  [/\bfox\b/i, FOX_MASCOT],
  [/emoji/i, EMOJI],
  [/triangles|geometric/i, GEOMETRY],
  [/cel-shaded|anime/i, HERO],
  [/businesswoman/i, BUSINESSWOMAN],
  [/businessman/i, BUSINESSMAN],
  [/\bwoman\b/i, WOMAN],
  [/\bman\b/i, MAN],
];

export const characterFor = (prompt: string) =>
  BY_KEYWORD.find(([keyword]) => keyword.test(prompt))?.[1] ?? GEOMETRY;
