/*
 * Mixes a voiceover and music into a video, for the endpoint below and for acceptedPost, which
 * passes a video alone to get an MP4 of it. mixOnce hands its store function to madeFile, which
 * calls it only if no file is noted for the same sources.
 */
import { z } from "zod";
import { fetchMedia } from "../_shared/files/fetchMedia.ts";
import { storePublicFile } from "../_shared/files/publicFiles.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { type Context, userFunction } from "../_shared/serverFunction.ts";
import { MADE_FILES_BUCKET, madeFile } from "./madeFile.ts";

/** A hosted function holds the files and the result in 256 MB. */
const MOST_VIDEO_BYTES = 50 * 1024 * 1024;
const MOST_SOUND_BYTES = 10 * 1024 * 1024;

const address = z.url().max(2000);

const request = z.object({
  video_url: address,
  voiceover_url: address.nullish(),
  music_url: address.nullish(),
});

/** Gives the video as an MP4 with its sound mixed in, made once. When that fails, the plain video goes on. */
export async function mixOnce(
  context: Context,
  user: { id: string },
  { video_url: original, voiceover_url, music_url }: z.infer<typeof request>,
) {
  const read = async (url: string, mostBytes: number) => (await fetchMedia(url, context, mostBytes)).blob();
  async function store(path: string) {
    // All three are held in memory at once, at most 50 + 10 + 10 = 70 MB before the result is
    // added.
    const [video, voice, music] = await Promise.all([
      read(original, MOST_VIDEO_BYTES),
      voiceover_url ? read(voiceover_url, MOST_SOUND_BYTES) : undefined,
      music_url ? read(music_url, MOST_SOUND_BYTES) : undefined,
    ]);
    const mixed = await context.port("media").mix({ video, voice, music });
    await storePublicFile(context.admin, MADE_FILES_BUCKET, path, mixed);
  }
  try {
    // The order is part of the key by which madeFile finds an earlier result. JSON turns undefined
    // into null, so an omitted track and a null one give the same key.
    const from = [original, voiceover_url, music_url];
    const muxedUrl = await madeFile({ ...context, user }, { from, original, extension: "mp4", store });
    return { muxedUrl };
  } catch (error) {
    if (!(error instanceof Refusal)) console.error("[mux-av] mixing failed:", error);
    // Nothing was noted for these sources if storing failed, so the next call tries again.
    return {
      muxedUrl: original,
      fallback: true,
      reason: error instanceof Refusal ? error.code : "INTERNAL_ERROR",
    };
  }
}

export const mixSound = userFunction({
  name: "mux-av",
  input: request,
  rateLimit: { calls: 30, seconds: 3600 },
  handle: ({ input, user, ...context }) => mixOnce(context, user, input),
});
