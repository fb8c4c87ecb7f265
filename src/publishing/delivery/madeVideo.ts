import { toast } from "sonner";
import * as z from "zod/mini";
import { explainFailure } from "@/core/backend/explainFailure";
import { mixSound } from "@/mall/works/sound";
import { optionalText } from "@/platform/text/optionalText";
import { persistPublishMedia } from "@/posts/media/persistPublishMedia";
import { confirm } from "@/ui/overlays/confirm";
import { texts } from "./texts";

const draftSchema = z.catch(
  z.object({
    voiceover_url: optionalText,
    music_url: optionalText,
    background_music_url: optionalText,
    bgm_url: optionalText,
    creative_brief: optionalText,
  }),
  {},
);

/** A video that My AI has made, as the sheets of its action bar need it. */
export interface MadeVideo {
  videoUrl: string;
  thumbnailUrl: string | null;
  title: string;
  description: string | null;
  intent: string | null;
  source: "myai_express" | "myai_oneclick";
  draftData: unknown;
  language: "en" | "zh";
}

export const briefOf = (draftData: unknown) => draftSchema.parse(draftData).creative_brief;

/**
 * The address of the video with its voice-over and music. When they cannot be mixed in, its user decides whether it goes
 * without them, as nobody can take back what was sent. Null when they would rather not.
 */
export async function withSound({ videoUrl, draftData, language }: MadeVideo): Promise<string | null> {
  const { voiceover_url, music_url, background_music_url, bgm_url } = draftSchema.parse(draftData);
  const sounds = {
    voiceover_url: voiceover_url || null,
    music_url: music_url || background_music_url || bgm_url || null,
  };
  if (!sounds.voiceover_url && !sounds.music_url) return videoUrl;
  try {
    return await mixSound({ video_url: videoUrl, ...sounds });
  } catch (error) {
    console.warn("[publishing/delivery] mixing failed:", error);
    const goesWithout = await confirm({
      title: texts.withoutSound[language],
      description: texts.soundMissing[language],
      confirmLabel: texts.goOn[language],
      cancelLabel: texts.cancel[language],
    });
    return goesWithout ? videoUrl : null;
  }
}

/** The addresses to publish, which last. Null when the user called it off, or was told that they could not be stored. */
export async function lastingMedia(video: MadeVideo) {
  try {
    const address = await withSound(video);
    if (!address) return null;
    const media = await persistPublishMedia(address, { kind: "video" });
    const thumbnail =
      video.thumbnailUrl && (await persistPublishMedia(video.thumbnailUrl, { kind: "image" }));
    return { media, thumbnail };
  } catch (error) {
    toast.error(texts.persistFailed(explainFailure(error))[video.language]);
    return null;
  }
}
