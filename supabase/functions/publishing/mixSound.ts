import { z } from "zod";
import { fetchMedia } from "../_shared/files/fetchMedia.ts";
import { storePublicFile } from "../_shared/files/publicFiles.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

/** A hosted function holds the files and the result in 256 MB. */
const MOST_VIDEO_BYTES = 50 * 1024 * 1024;
const MOST_SOUND_BYTES = 10 * 1024 * 1024;

const address = z.url().max(2000);

/** Mixes a voice-over and music into a video. When it cannot, the plain video goes on. */
export const mixSound = userFunction({
  name: "mux-av",
  input: z.object({ video_url: address, voiceover_url: address.nullish(), music_url: address.nullish() }),
  rateLimit: { calls: 30, seconds: 3600 },
  async handle({ input, user, ...context }) {
    const read = async (url: string, mostBytes: number) => (await fetchMedia(url, context, mostBytes)).blob();
    try {
      const [video, voice, music] = await Promise.all([
        read(input.video_url, MOST_VIDEO_BYTES),
        input.voiceover_url ? read(input.voiceover_url, MOST_SOUND_BYTES) : undefined,
        input.music_url ? read(input.music_url, MOST_SOUND_BYTES) : undefined,
      ]);
      const mixed = await context.port("media").mix({ video, voice, music });
      const path = `${user.id}/videos/${crypto.randomUUID()}.mp4`;
      return { muxedUrl: await storePublicFile(context.admin, "published-media", path, mixed) };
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
