/*
 * Draws the arena's pictures as SVG: a portrait composed from a contestant's Looks, and one fixed
 * car. Both go through picture, which puts a gradient behind the shapes. Later shapes cover
 * earlier ones, so their order in the strings matters.
 */
import { svgPicture } from "../svgPicture.ts";

function picture(size: string, [top, bottom]: [string, string], shapes: string) {
  const backdrop = `<linearGradient id="g" x2=".4" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient><rect width="100%" height="100%" fill="url(#g)"/>`;
  return svgPicture(`0 0 ${size}`, backdrop + shapes);
}

/**
 * The hair behind the head, in the portrait's 300 by 400 units. The circles end .1 beside their
 * start, because an arc that ends where it starts is not drawn.
 */
const HAIRSTYLES = {
  long: "M82 170c0-110 136-110 136 0l14 130H68z",
  bob: "M80 170c0-112 140-112 140 0v52c-20 18-120 18-140 0z",
  curls: "M150 62a94 94 0 1 0 .1 0z",
  bun: "M150 44a32 32 0 1 0 .1 0zM90 168c0-106 120-106 120 0z",
  short: "M92 170c-12-112 128-112 116 0z",
};

export interface Looks {
  backdrop: [string, string];
  skin: string;
  hair: string;
  /**
   * Follows the keys above, so a new hairstyle is accepted here without another change.
   */
  style: keyof typeof HAIRSTYLES;
  dress: string;
}

/**
 * The chosen hair comes before dress, neck and face, which cover its middle; a fringe shared by
 * all styles is laid over the face afterwards.
 */
export const portrait = ({ backdrop, skin, hair, style, dress }: Looks) =>
  picture(
    "300 400",
    backdrop,
    `<circle cx="150" cy="170" r="128" fill="#fff" opacity=".14"/><path d="${HAIRSTYLES[style]}" fill="${hair}"/><path d="M36 400c0-96 36-128 114-134 78 6 114 38 114 134z" fill="${dress}"/><path d="M130 215h40v48l18 10c-16 36-60 36-76 0l18-10z" fill="${skin}"/><ellipse cx="150" cy="174" rx="52" ry="62" fill="${skin}"/><path d="M95 172c-6-92 116-92 110 0-12-14-30-26-40-44-16 20-50 28-70 44z" fill="${hair}"/><path d="M120 180q10-9 20 0M160 180q10-9 20 0" fill="none" stroke="#2b1a14" stroke-width="4" stroke-linecap="round"/><path d="M134 205q16 20 32 0q-16 5-32 0z" fill="#c2344d"/><circle cx="98" cy="202" r="5" fill="#fcd34d"/><circle cx="202" cy="202" r="5" fill="#fcd34d"/>`,
  );

export const roadster = picture(
  "640 300",
  ["#312e81", "#f472b6"],
  `<circle cx="470" cy="120" r="70" fill="#fde68a" opacity=".9"/><rect y="222" width="640" height="78" fill="#1e1b4b"/><path d="M130 214c-4-30 10-42 62-50 44-44 128-52 194-4 84 4 126 22 124 54z" fill="#f8fafc"/><path d="M218 162c38-30 96-34 140 0z" fill="#312e81"/><g fill="#94a3b8" stroke="#0f172a" stroke-width="14"><circle cx="208" cy="212" r="23"/><circle cx="432" cy="212" r="23"/></g>`,
);
