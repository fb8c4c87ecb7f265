const REPLACEMENTS: [RegExp, string][] = [
  [/```.*?```/gs, " "],
  [/`([^`]+)`/g, "$1"],
  [/\*\*(.+?)\*\*/g, "$1"],
  [/(?<!\w)\*(.+?)\*(?!\w)/g, "$1"],
  [/__(.+?)__/g, "$1"],
  [/_(.+?)_/g, "$1"],
  [/^#{1,6}\s*/gm, ""],
  [/^[\s>]*[-*•+]\s+/gm, ""],
  [/^\s*\d+\.\s+/gm, ""],
  [/\[([^\]]+)\]\([^)]*\)/g, "$1"],
  [/https?:\/\/\S+/gi, " "],
  [/\p{Extended_Pictographic}|\uFE0F|\u200D/gu, " "],
  [/[~^|<>{}[\]\\]/g, " "],
  [/\s+/g, " "],
];

/** A reply without what a voice would stumble over or read out: Markdown, addresses and emoji. */
export function cleanSpeechText(text: string): string {
  return REPLACEMENTS.reduce(
    (rest, [pattern, replacement]) => rest.replace(pattern, replacement),
    text,
  ).trim();
}
