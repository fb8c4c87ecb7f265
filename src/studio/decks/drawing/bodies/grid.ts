import type { Box } from "../Canvas";

export const GAP = 0.25;

/** Boxes in rows of at most so many. The boxes of a shorter row are wider. */
export function gridOf(count: number, [x, y, w, h]: Box, columns: number, gap = GAP): Box[] {
  const rows = Math.ceil(count / columns);
  const height = (h - gap * (rows - 1)) / rows;
  return Array.from({ length: rows }, (_, row) => {
    const inRow = Math.ceil(((row + 1) * count) / rows) - Math.ceil((row * count) / rows);
    const width = (w - gap * (inRow - 1)) / inRow;
    return Array.from(
      { length: inRow },
      (_, column): Box => [x + column * (width + gap), y + row * (height + gap), width, height],
    );
  }).flat();
}

/** The middle of an area, as high as its content needs. */
export function middleOf([x, y, w, h]: Box, needed: number): Box {
  const height = Math.min(h, needed);
  return [x, y + (h - height) / 2, w, height];
}
