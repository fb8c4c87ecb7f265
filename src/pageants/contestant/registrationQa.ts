// The text in which a registration's answers are stored: blocks of "Q1: question\nA: answer", parted by an empty line.

export interface QaPair {
  q: string;
  a: string;
}

interface KnowledgeItem {
  tags: { label?: string };
  content_text: string;
}

export const formatRegistrationQa = (pairs: QaPair[]) =>
  pairs.map(({ q, a }, index) => `Q${index + 1}: ${q}\nA: ${a}`).join("\n\n");

function parseBlock(block: string): QaPair {
  const [, q = "", a = block] = /^(.*?)\nA:(.*)$/s.exec(block) ?? /^(.*?)A:(.*)$/s.exec(block) ?? [];
  return { q: q.trim(), a: a.trim() };
}

/** A marker counts only at the start of an item or a paragraph, so "my best Q4: …" stays within its answer. */
export function parseRegistrationQa(items: KnowledgeItem[]): QaPair[] {
  return items
    .filter(({ tags }) => tags.label === "registration_qa")
    .map(({ content_text }) => (/^Q\d+:/.test(content_text) ? "\n\n" : " ") + content_text)
    .join("")
    .split(/\n\nQ\d+:/)
    .map(parseBlock)
    .filter(({ a }) => a !== "");
}
