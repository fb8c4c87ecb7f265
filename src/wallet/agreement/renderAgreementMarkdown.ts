/*
 * Renders a small Markdown subset line by line: list items and paragraphs get inline marks,
 * headings only escaping.
 */
import { escapeHtml } from "@/platform/text/escapeHtml";

function renderInline(text: string): string {
  // Escaping comes first, or it would mangle the tags added here. Bold precedes italics, which
  // would otherwise turn `**a**` into `<em>*a</em>*`.
  return escapeHtml(text)
    .replace(/\*\*(.+?)\*\*/g, "<strong>$1</strong>")
    .replace(/\*(.+?)\*/g, "<em>$1</em>");
}

function renderBlock(line: string): string {
  const [, marks, heading = ""] = /^(#{1,3}) (.*)/s.exec(line) ?? [];
  if (!marks) return `<p>${renderInline(line)}</p>`;
  return `<h${marks.length}>${escapeHtml(heading)}</h${marks.length}>`;
}

/** Headings, flat lists, bold and italics. All text is escaped, so the markup holds no tags but these. */
export function renderAgreementMarkdown(content: string): string {
  const pieces: string[] = [];
  let inList = false;
  for (const line of content.split("\n").map((raw) => raw.trimEnd())) {
    const item = /^\s*-\s+(.*)/s.exec(line)?.[1];
    const isItem = item !== undefined;
    // A tag is due only where list and non-list lines meet; a blank line also ends a list.
    if (isItem !== inList) pieces.push(isItem ? "<ul>" : "</ul>");
    inList = isItem;
    if (isItem) pieces.push(`<li>${renderInline(item)}</li>`);
    else if (line) pieces.push(renderBlock(line));
  }
  if (inList) pieces.push("</ul>");
  return pieces.join("\n");
}
