import { escapeHtml } from "@/platform/escapeHtml";

/** Bold, italics, inline code, rules and line breaks. Whatever markup the text holds itself stays text. */
export function renderMiniMarkdown(text: string): string {
  return escapeHtml(text)
    .replace(/^---$/gm, "<hr>")
    .replace(/\*\*(.+?)\*\*/g, "<strong>$1</strong>")
    .replace(/\*([^*\n]+)\*/g, "<em>$1</em>")
    .replace(/`([^`\n]+)`/g, "<code>$1</code>")
    .replaceAll("\n", "<br>");
}
