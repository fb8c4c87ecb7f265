// SVG pieces of a figure that stands on the line x = 200, with its head around y = 170.

export const shape = (d: string, fill: string) => `<path d="${d}" fill="${fill}"/>`;

/**
 * SVG fills a path with black by default, even an open one, so the fill is switched off to leave
 * just the stroke.
 */
export const line = (d: string, colour: string, width: number) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}"/>`;

export const oval = (x: number, y: number, rx: number, ry: number, fill: string) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}"/>`;

/** The left half as given, and its mirror image. */
export const bothSides = (left: string) => `${left}<g transform="matrix(-1 0 0 1 400 0)">${left}</g>`;

/**
 * Later pieces paint over earlier ones: the torso hides the tops of the legs and arms, each sleeve
 * covers part of its hand, and the neck's shadow lies on the neck.
 */
export function body({ skin, top, legs, shoes }: Record<"skin" | "top" | "legs" | "shoes", string>) {
  return [
    bothSides(shape("M146 470h55l-10 258h-36z", legs) + shape("M154 722h38v28h-58q-2-20 20-28z", shoes)),
    bothSides(oval(112, 492, 14, 21, skin) + line("M140 293Q114 360 112 460", top, 36)),
    shape("M180 256q-50 8-54 38l16 110-2 84h120l-2-84 16-110q-4-30-54-38z", top),
    bothSides(line("M141 335l2 70", "#0002", 2)),
    shape("M181 215h38v42q-19 24-38 0z", skin),
    shape("M181 215h38v22q-19 16-38 0z", "#0002"),
  ].join("");
}

/**
 * The mirror takes x to 400 - x, so the eye at 177 reappears at 223. The glints stay outside the
 * mirroring so that both sit to the right of their pupils, as under one light: with size 10 they
 * are at 180.5 and 226.5.
 */
export function eyes(iris: string, size: number, y = 176) {
  const eye = oval(177, y, size, size * 1.25, iris) + oval(177, y, size * 0.5, size * 0.7, "#1c1720");
  const glints = [177, 223].map((x) => oval(x + size * 0.35, y - size * 0.5, size * 0.3, size * 0.3, "#fff"));
  return bothSides(eye) + glints.join("");
}

/**
 * Hair colours just the brows here. The hairstyle is a separate layer, which has to follow the
 * face to cover the forehead.
 */
export function face({
  skin,
  hair,
  iris = "#33241f",
  eyeSize = 5.5,
}: {
  skin: string;
  hair: string;
  iris?: string;
  eyeSize?: number;
}) {
  return [
    bothSides(oval(145, 180, 9, 14, skin)),
    shape("M145 160q0-56 55-56t55 56q2 70-55 78-57-8-55-78z", skin),
    bothSides(line("M165 159q11-7 23-2", hair, 3.5) + oval(166, 199, 11, 7, "#f0707030")),
    eyes(iris, eyeSize),
    line("M195 197q5 4 10 0", "#0003", 2.5),
    shape("M184 209q16 5 32 0-4 14-16 14t-16-14z", "#b5504f"),
    shape("M187 210.5q13 3 26 0l-2 5q-11 2-22 0z", "#fff"),
  ].join("");
}
