/*
 * Gives tests a client for the media service and a way to measure a video with ffmpeg.
 * `inspectVideo` works on a copy in a temporary folder, which it removes even when ffmpeg fails or
 * times out.
 */
import { mkdtemp, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { runFfmpeg } from "../../media-service/ffmpeg.ts";
import { LIST_PACKETS, readTracks } from "../../media-service/tracks.ts";
import { mediaServicePort } from "../../supabase/functions/_shared/adapters/mediaService.ts";
import { backend } from "./backend.ts";

export const media = mediaServicePort(`${backend.url}/media`, backend.serviceKey);

const SILENCE_DB = -100;

/** A video's frame and length, and the loudness of each of its seconds in decibels: silence is -100. */
export async function inspectVideo(video: Blob) {
  const folder = await mkdtemp(join(tmpdir(), "zumi-inspect-"));
  const ffmpeg = (...args: string[]) =>
    runFfmpeg(["-i", "video", ...args], { folder, signal: AbortSignal.timeout(30_000) });
  try {
    await writeFile(join(folder, "video"), video.stream());
    const tracks = readTracks(await ffmpeg(...LIST_PACKETS));
    // At 8000 samples a second, frames of 8000 samples last one second each, and `reset=1`
    // measures each frame afresh.
    const meter = "aresample=8000,asetnsamples=8000,astats=metadata=1:reset=1,ametadata=print:file=-";
    // A single track is taken for a picture without sound, which leaves `loudness` empty.
    const levels = tracks.length > 1 ? await ffmpeg("-vn", "-af", meter, "-f", "null", "-") : "";
    // Digital silence is printed as `-inf`, which `Number` turns into NaN, so it becomes -100.
    const loudness = [...levels.matchAll(/Overall\.RMS_level=(\S+)/g)].map(
      ([, db]) => Number(db) || SILENCE_DB,
    );
    return { ...tracks.find(({ type }) => type === "video"), loudness };
  } finally {
    await rm(folder, { recursive: true });
  }
}
