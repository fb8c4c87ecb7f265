import { type Box, boxesIn, type Place } from "./boxes";
import { type Bytes, textAt } from "./bytes";
import { contentOf } from "./trackContent";

const DESCRIBING = ["udta", "meta", "uuid"];

/** Other boxes are found by their place in the file, so nothing may move: what must go becomes free space. */
export function free(bytes: Bytes, { start, body, end }: Box) {
  bytes.set(new TextEncoder().encode("free"), start + 4);
  bytes.fill(0, body, end);
}

/** "vide", "soun" or "meta". */
export function kindOfTrack(movie: Bytes, track: Box): string | undefined {
  const media = boxesIn(movie, track.body, track.end).find(({ type }) => type === "mdia");
  const handler = media && boxesIn(movie, media.body, media.end).find(({ type }) => type === "hdlr");
  return handler && textAt(movie, handler.body + 8);
}

/**
 * Clears the description in a movie's header, its place among it. How it is turned stands elsewhere. Gives what must
 * go from the rest of the file.
 */
export function clearMovie(movie: Bytes, from: number): Place[] {
  const recorded: Place[] = [];
  for (const box of boxesIn(movie, from)) {
    if (DESCRIBING.includes(box.type)) free(movie, box);
    if (box.type !== "trak") continue;
    // Some cameras record the way that they took as a track of its own.
    if (kindOfTrack(movie, box) === "meta") {
      recorded.push(...contentOf(movie, box));
      free(movie, box);
    } else
      for (const part of boxesIn(movie, box.body, box.end))
        if (DESCRIBING.includes(part.type)) free(movie, part);
  }
  return recorded;
}
