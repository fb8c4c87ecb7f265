import type { Box } from "../Canvas";
import type { Picture } from "../picture";
import { pointsOf } from "../points";
import type { Renderer, Sheet } from "../sheet";
import { drawCards } from "./cards";

/** For layouts with a picture beside the words. Where there is none to be had, the words get the whole slide. */
export const besidePicture =
  (draw: (sheet: Sheet, picture: Picture) => void, withoutPicture: Renderer): Renderer =>
  (sheet) =>
    sheet.picture ? draw(sheet, sheet.picture) : withoutPicture(sheet);

/** The points, or the narrative of a slide that has none. */
export function drawWords(sheet: Sheet, area: Box) {
  const { canvas, spec, palette } = sheet;
  if (pointsOf(spec).length > 0) drawCards(sheet, area);
  else canvas.text(spec.narrative, area, { size: 40, color: palette.fg_primary, valign: "middle" });
}
