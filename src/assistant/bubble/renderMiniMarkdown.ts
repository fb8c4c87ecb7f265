import { escapeHtml } from "@/platform/text/escapeHtml";

// A mark inside a word or a formula is text: "2*3*4", "(a)*b*(c)", "2 * 3 * 4". Chinese has no spaces, so
// there a bold word may stand in mid-sentence, while single stars between characters multiply: "长*宽*高".
const BOLD = /(?<![\w)*])\*\*(?!\s)((?:[^*\n]|\*(?!\*))+)(?<!\s)\*\*(?!\w)/g;
const ITALICS = /(?<![\p{L}\p{N})*])\*(?!\s)([^*\n]+)(?<!\s)\*(?![\p{L}\p{N}(*])/gu;

/** Bold, italics, inline code, rules and line breaks. Whatever markup the text holds itself stays text. */
export function renderMiniMarkdown(text: string): string {
  return escapeHtml(text)
    .replace(/^---$/gm, "<hr>")
    .replace(BOLD, "<strong>$1</strong>")
    .replace(ITALICS, "<em>$1</em>")
    .replace(/`([^`\n]+)`/g, "<code>$1</code>")
    .replaceAll("\n", "<br>");
}
