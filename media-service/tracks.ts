export type Track = { type: string; codec: string; width: number; height: number; seconds: number };

/**
 * Lists the packets of the first video and the first audio track without decoding them. A file's header
 * will not do: a browser's recording names no length, and any other may lie about it.
 */
export const LIST_PACKETS = ["-map", "0:V:0?", "-map", "0:a:0?", "-c", "copy", "-f", "framecrc", "-"];

/** The listing has headers such as "#codec_id 0: h264", then a line "track, dts, pts, duration, …" per packet. */
export function readTracks(listing: string): Track[] {
  const header = (name: string, track: number) =>
    listing.match(new RegExp(`^#${name} ${track}: (\\S+)`, "m"))?.[1] ?? "";

  const ends = new Map<number, number>();
  for (const [, track, pts, duration] of listing.matchAll(/^(\d), *-?\d+, *(-?\d+), *(\d+),/gm)) {
    ends.set(Number(track), Math.max(ends.get(Number(track)) ?? 0, Number(pts) + Number(duration)));
  }

  return [...ends].map(([track, end]) => {
    const [ticks = 0, perSecond = 1] = header("tb", track).split("/").map(Number);
    const [width = 0, height = 0] = header("dimensions", track).split("x").map(Number);
    const seconds = (end * ticks) / perSecond;
    return { type: header("media_type", track), codec: header("codec_id", track), width, height, seconds };
  });
}
