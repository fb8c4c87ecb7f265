import { escapeHtml } from "@/platform/text/escapeHtml";

// A mark inside a word or a formula is text: "2*3*4", "(a)*b*(c)", "2 * 3 * 4". Chinese has no spaces, so
// there a bold word may stand in mid-sentence, while single stars between characters multiply: "长*宽*高".
const BOLD = /(?<![\w)*])\*\*(?!\s)((?:[^*\n]|\*(?!\*))+)(?<!\s)\*\*(?!\w)/g;
const ITALICS = /(?<![\p{L}\p{N})*])\*(?!\s)([^*\n]+)(?<!\s)\*(?![\p{L}\p{N}(*])/gu;

const CODE = /(?<!`)`([^`\n]+)`(?!`)/g;

/** Bold, italics, inline code, rules and line breaks. Whatever markup the text holds itself stays text. */
export function renderMiniMarkdown(text: string): string {
  return escapeHtml(text)
    .replace(/^---$/gm, "<hr>")
    .replace(BOLD, "<strong>$1</strong>")
    .replace(ITALICS, "<em>$1</em>")
    .replace(CODE, "<code>$1</code>")
    .replaceAll("\n", "<br>");
}

/** Of a bold passage, an excerpt may hold only the beginning. */
const CUT_OFF_BOLD = /(?<![\w)*])\*\*(?=[^\s*][^*]*$)/;

/** The same text on one line of a list, where marks would stay marks. */
export function withoutMarkdown(excerpt: string): string {
  const text = [BOLD, ITALICS, CODE].reduce((rest, mark) => rest.replace(mark, "$1"), excerpt);
  return text.replace(CUT_OFF_BOLD, "");
}
