import { type Box, boxesIn, type Place } from "./boxes";
import { type Bytes, viewOf } from "./bytes";

/** What describes a track's samples: their format, sizes and places. */
export function tablesOf(movie: Bytes, track: Box): Box[] {
  const path = ["mdia", "minf", "stbl"];
  return path.reduce(
    (boxes, type) => {
      const box = boxes.find((part) => part.type === type);
      return box ? boxesIn(movie, box.body, box.end) : [];
    },
    boxesIn(movie, track.body, track.end),
  );
}

/** Where in the file a track's content lies. It comes in chunks of samples, and each kind of figure has its own table. */
export function contentOf(movie: Bytes, track: Box): Place[] {
  const view = viewOf(movie);
  const tables = tablesOf(movie, track);
  const find = (type: string) => tables.find((table) => table.type === type);
  const [sizes, runs] = [find("stsz"), find("stsc")];
  const starts = find("stco") ?? find("co64");
  if (!sizes || !runs || !starts) return [];

  const commonSize = view.getUint32(sizes.body + 4);
  const sizeOf = (sample: number) => commonSize || view.getUint32(sizes.body + 12 + sample * 4);
  const startOf = (chunk: number) =>
    starts.type === "stco"
      ? view.getUint32(starts.body + 8 + chunk * 4)
      : Number(view.getBigUint64(starts.body + 8 + chunk * 8));

  let run = runs.body + 8;
  let sample = 0;
  return Array.from({ length: view.getUint32(starts.body + 4) }, (_, chunk) => {
    // A run of chunks with equally many samples names its first chunk, counted from 1.
    if (run + 12 < runs.end && view.getUint32(run + 12) === chunk + 1) run += 12;
    let length = 0;
    for (const next = sample + view.getUint32(run + 4); sample < next; sample++) length += sizeOf(sample);
    return { start: startOf(chunk), length };
  });
}
