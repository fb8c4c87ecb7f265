/** The beginning of a text. A cut can split an emoji, and half of one is refused in JSON. */
export const clipText = (text: string, length: number) => text.slice(0, length).toWellFormed();

/**
 * The beginning of a text that is to be read: up to the end of a sentence, or else of a word. It is without the signs
 * that no database takes, which a language model may write.
 */
export function clipSentences(written: string, length: number): string {
  const text = written.replaceAll("\0", "").toWellFormed();
  if (text.length <= length) return text;
  const [sentences = ""] = /^.*(?:[。！？]|[.!?](?=\s))["”’」』]?/su.exec(clipText(text, length)) ?? [];
  if (sentences.length > length / 2) return sentences;
  return `${clipText(text, length - 1).replace(/\s\S*$/, "")}…`;
}
