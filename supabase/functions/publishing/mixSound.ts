import { z } from "zod";
import { fetchMedia } from "../_shared/files/fetchMedia.ts";
import { storePublicFile } from "../_shared/files/publicFiles.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { MADE_FILES_BUCKET, madeFile } from "./madeFile.ts";

/** A hosted function holds the files and the result in 256 MB. */
const MOST_VIDEO_BYTES = 50 * 1024 * 1024;
const MOST_SOUND_BYTES = 10 * 1024 * 1024;

const address = z.url().max(2000);

/** Mixes a voice-over and music into a video, once. When it cannot, the plain video goes on. */
export const mixSound = userFunction({
  name: "mux-av",
  input: z.object({ video_url: address, voiceover_url: address.nullish(), music_url: address.nullish() }),
  rateLimit: { calls: 30, seconds: 3600 },
  async handle({ input, user, ...context }) {
    const read = async (url: string, mostBytes: number) => (await fetchMedia(url, context, mostBytes)).blob();
    async function mix(path: string) {
      const [video, voice, music] = await Promise.all([
        read(input.video_url, MOST_VIDEO_BYTES),
        input.voiceover_url ? read(input.voiceover_url, MOST_SOUND_BYTES) : undefined,
        input.music_url ? read(input.music_url, MOST_SOUND_BYTES) : undefined,
      ]);
      const mixed = await context.port("media").mix({ video, voice, music });
      await storePublicFile(context.admin, MADE_FILES_BUCKET, path, mixed);
    }
    try {
      const { video_url: original, voiceover_url, music_url } = input;
      const from = [original, voiceover_url, music_url];
      const muxedUrl = await madeFile({ ...context, user }, { from, original, extension: "mp4", store: mix });
      return { muxedUrl };
    } catch (error) {
      if (!(error instanceof Refusal)) console.error("[mux-av] mixing failed:", error);
      return {
        muxedUrl: input.video_url,
        fallback: true,
        reason: error instanceof Refusal ? error.code : "INTERNAL_ERROR",
      };
    }
  },
});
