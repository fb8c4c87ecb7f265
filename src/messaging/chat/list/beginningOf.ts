/** In characters. A change of font takes a browser far longer than a character does. */
const DRAWING_BUDGET = 1200;
const CHANGE_OF_FONT = 8;
/** A text of short lines fills the screen long before it is slow to draw. */
const LINE_BREAK = 30;

/** A guess at which characters share a font: the large scripts, else each block of 128. */
function fontOf(character: string) {
  if (character < "\u0530") return "european";
  if (/[\u3000-\u30ff\u4e00-\u9fff\uff01-\uff5e]/.test(character)) return "han";
  if (/[\uac00-\ud7a3]/.test(character)) return "hangul";
  return (character.codePointAt(0) ?? 0) >> 7;
}

/** As much of the text as is drawn within a blink, whichever characters its sender picked. */
export function beginningOf(text: string): string {
  let cost = 0;
  let length = 0;
  let lastFont = fontOf(" ");
  for (const character of text) {
    const font = fontOf(character);
    const drawn = font === lastFont ? 1 : CHANGE_OF_FONT;
    cost += character === "\n" ? LINE_BREAK : drawn;
    if (cost > DRAWING_BUDGET) break;
    length += character.length;
    lastFont = font;
  }
  return text.slice(0, length);
}
