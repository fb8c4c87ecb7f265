const CHUNK_LENGTH = 1000;

/** Where a long text is cut, best first: after a paragraph, a line, a sentence, a word, any character. */
const SEAMS = [/(?<=\n\n)/, /(?<=\n)/, /(?<=[.!?] |[。！？])/, /(?<= )/, /(?:)/u];

/** Joins neighbouring pieces into chunks of about a page. A piece is never cut, however long. */
export function packChunks(pieces: string[]): string[] {
  const chunks: string[] = [];
  let open = "";
  for (const piece of pieces) {
    if (open.length + piece.length > CHUNK_LENGTH) {
      chunks.push(open);
      open = "";
    }
    open += piece;
  }
  return [...chunks, open].map((chunk) => chunk.trim()).filter(Boolean);
}

function cutToFit(text: string, [seam, ...finer]: RegExp[]): string[] {
  if (!seam || text.length <= CHUNK_LENGTH) return [text];
  return text.split(seam).flatMap((piece) => cutToFit(piece, finer));
}

/** A text as the items of a knowledge base, in its order. */
export const chunkText = (text: string) => packChunks(cutToFit(text.replace(/\r\n?/g, "\n"), SEAMS));
