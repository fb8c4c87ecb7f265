/*
 * Draws the demo shop's pictures as SVG text, without any image files. Small helpers return
 * fragments of markup, which are joined into scenes such as hills, a skyline or petals; picture()
 * then lays a scene over a gradient and hands it to svgPicture. Everything is built once, when the
 * module loads. Variation comes from sines of fixed seeds and not from a random source, so the
 * drawings stay the same from run to run. Later fragments cover earlier ones, so the order of
 * joining is the order of depth.
 */
import { svgPicture } from "../svgPicture.ts";

type Colours = [string, string];

/**
 * Counts from zero: range(3) gives 0, 1, 2.
 */
const range = (count: number) => Array.from({ length: count }, (_, index) => index);
const repeat = (count: number, draw: (index: number) => string) => range(count).map(draw).join("");

/** Evenly scattered between 0 and 1, and the same on every run. */
const scatter = (seed: number) => Math.abs(Math.sin(seed * 12.9898) * 43758.5453) % 1;

/**
 * All shapes are placed on a canvas of 400 by 400. Another viewBox crops that canvas without
 * moving anything: "0 100 400 140" shows the band from y 100 to y 240.
 */
function picture([top, bottom]: Colours, shapes: string, viewBox = "0 0 400 400") {
  const backdrop = `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient><rect width="400" height="400" fill="url(#sky)"/>`;
  return svgPicture(viewBox, backdrop + shapes);
}

/**
 * The centre is rounded to whole units to keep the markup short, but the radius is not, since
 * stars use a radius of 1.5.
 */
const circle = (x: number, y: number, radius: number, fill: string, opacity = 1) =>
  `<circle cx="${Math.round(x)}" cy="${Math.round(y)}" r="${radius}" fill="${fill}" opacity="${opacity}"/>`;

/**
 * Two faint discs make the glow, and the opaque one of radius 46 comes last so that it lies on
 * top.
 */
const sun = (x: number, y: number, fill: string) =>
  circle(x, y, 92, fill, 0.12) + circle(x, y, 68, fill, 0.2) + circle(x, y, 46, fill);

/**
 * One fixed sky, shared by several pictures. The two coordinates use seeds 89 apart, so that x and
 * y do not follow each other.
 */
const stars = repeat(36, (i) =>
  circle(scatter(i + 1) * 400, scatter(i + 90) * 400, 1 + (i % 2) / 2, "#fff", 0.7),
);

/**
 * Gives one ridge per colour, from the back to the front. Each ridge starts 40 units lower than
 * the one before and is painted over it.
 */
function hills(colours: string[], roughness: number) {
  const layers = colours.map((fill, layer) => {
    // 81 points, 5 units apart, run from x = 0 to exactly x = 400. With fewer points the ridge
    // would end before the right edge.
    const heights = range(81).map((step) => {
      // A slow wave of 20 units plus a quicker one scaled by the roughness. The layer shifts both,
      // so that ridges do not run parallel. At step 0 of layer 0 both sines are 0, which gives
      // "0,205.0".
      const swell = Math.sin(step / 11 + layer * 2.1) * 20 + Math.sin(step / 3.7 + layer * 5) * roughness;
      return `${step * 5},${(205 + layer * 40 + swell).toFixed(1)}`;
    });
    // The two lower corners close the outline, so the fill reaches down to the bottom edge.
    return `<polygon points="0,400 ${heights.join(" ")} 400,400" fill="${fill}"/>`;
  });
  return layers.join("");
}

const dusk = sun(270, 170, "#fff1c9") + hills(["#e8737f", "#b8508a", "#7c3a8c", "#4b2a78", "#281a52"], 7);

/**
 * Eleven towers of width 35 stand 37 apart, which leaves gaps of 2. The last begins at 370 and
 * runs past the right edge, where it is cut off.
 */
const skyline = repeat(11, (i) => {
  // The top lies between 170 and 300. With a height of 240, even the tallest tower reaches y =
  // 410, below the edge of the canvas.
  const [x, top] = [i * 37, Math.round(170 + scatter(i + 7) * 130)];
  // Ten places in two columns and five rows, of which those scattered above 0.45 are lit. Place 3
  // sits in the right column of the second row, at x + 20 and top + 32.
  const windows = repeat(10, (n) =>
    scatter(i * 31 + n + 1) > 0.45
      ? `<rect x="${x + 7 + (n % 2) * 13}" y="${top + 12 + Math.floor(n / 2) * 20}" width="7" height="10" fill="${n % 3 ? "#67e8f9" : "#fde68a"}"/>`
      : "",
  );
  return `<rect x="${x}" y="${top}" width="35" height="240" fill="${i % 2 ? "#150f36" : "#22164d"}"/>${windows}`;
});

/**
 * Each ellipse has its lower end on the centre of the canvas, and the twelve copies turn about
 * that point in steps of 30 degrees. A turn of 15 sets a ring between the petals of another.
 */
const petals = (length: number, fill: string, turn: number) =>
  repeat(
    12,
    (i) =>
      `<ellipse cx="200" cy="${200 - length}" rx="${length / 2.8}" ry="${length}" fill="${fill}" opacity=".7" transform="rotate(${i * 30 + turn} 200 200)"/>`,
  );

const tiles = repeat(16, (i) => {
  const colours = ["#f4b942", "#e4572e", "#17395c", "#f6efe2", "#2a9d8f"];
  // Column and row come from the index, and the tile turns about its own centre by 0, 90, 180 or
  // 270 degrees, so it stays within its square.
  const place = `translate(${(i % 4) * 100} ${Math.floor(i / 4) * 100}) rotate(${Math.floor(scatter(i + 3) * 4) * 90} 50 50)`;
  // The two colours are 3 places apart in a list of 5, so they differ on every tile: tile 1 takes
  // colours 2 and 0.
  return `<g transform="${place}"><rect width="100" height="100" fill="${colours[(i * 2) % 5]}"/><path d="M0 0h100A100 100 0 0 1 0 100z" fill="${colours[(i * 2 + 3) % 5]}"/></g>`;
});

const shadow = `<ellipse cx="200" cy="322" rx="120" ry="13" opacity=".14"/>`;

/**
 * Product covers are typed by these keys, so renaming one also means changing the products that
 * use it.
 */
export const pictures = {
  dusk: picture(["#6d4bd8", "#ffb36b"], dusk),
  duskBanner: picture(["#6d4bd8", "#ffb36b"], dusk, "0 100 400 140"),
  mist: picture(
    ["#f3f0e6", "#cfe6dc"],
    sun(120, 120, "#e4572e") + hills(["#b2d4c8", "#82b5aa", "#55918c", "#336b6e", "#1b444d"], 12),
  ),
  tide: picture(
    ["#081a3d", "#2f7fc1"],
    stars + sun(200, 130, "#eaf6ff") + hills(["#4aa8dd", "#2f86c6", "#1f65a8", "#154884", "#0c2d5e"], 2),
  ),
  city: picture(["#1e1259", "#ff5fa2"], stars + sun(290, 130, "#ffd9ec") + skyline),
  bloom: picture(
    ["#ffe4d6", "#ffc2d1"],
    petals(82, "#fb7185", 0) +
      petals(60, "#e11d74", 15) +
      petals(36, "#fff1c9", 0) +
      circle(200, 200, 20, "#f59e0b"),
  ),
  orbit: picture(
    ["#0b0826", "#3b1d7a"],
    `${stars}${circle(200, 200, 118, "#a78bfa", 0.14)}${circle(200, 200, 88, "#fbbf77")}<path d="M262 138a88 88 0 0 1-124 124 120 120 0 0 0 124-124z" fill="#e9805b"/><path d="M116 174C10 196 20 240 200 240s190-44 84-66" fill="none" stroke="#ddd6fe" stroke-width="11" transform="rotate(-18 200 200)"/>${circle(326, 78, 13, "#67e8f9")}`,
  ),
  tiles: picture(["#f6efe2", "#f6efe2"], tiles),
  mug: picture(
    ["#f5ede1", "#e2d0b8"],
    `${shadow}<circle cx="276" cy="226" r="42" fill="none" stroke="#2f6f73" stroke-width="20"/><path d="M106 150h170v120a52 52 0 0 1-52 52h-66a52 52 0 0 1-52-52z" fill="#fbf7ef"/><path d="M106 150h170v96c-50 26-110-20-170 8z" fill="#3b8589"/><ellipse cx="191" cy="150" rx="85" ry="15" fill="#2f6f73"/><ellipse cx="191" cy="152" rx="73" ry="9" fill="#5a3825"/><path d="M168 118c-18-22 16-30 0-54M212 118c-18-22 16-30 0-54" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round"/>`,
  ),
  lamp: picture(
    ["#1f2937", "#4a3b35"],
    `${shadow}${circle(200, 170, 160, "#fcd34d", 0.07)}${circle(200, 170, 120, "#fcd34d", 0.1)}<path d="M184 200h32l16 122h-64z" fill="#c08552"/><path d="M92 208a108 108 0 0 1 216 0z" fill="#ffe9b8"/><ellipse cx="200" cy="208" rx="108" ry="9" fill="#fbbf5a"/>`,
  ),
};
