import * as z from "zod/mini";
import { sessionStore } from "@/platform/deviceStore";
import { keepFile, readKeptFiles, takeKeptFiles } from "@/platform/keptFiles";

const KEPT_FILES = "short-video";
const storeKey = (userId: string) => `zumi:short-video:${userId}`;

const aboutSchema = z.object({
  title: z.string(),
  description: z.string(),
  /** Where it was uploaded to, so that what was published before a reload is not published again. */
  uploadedUrl: z.nullable(z.string()),
});
export type AboutVideo = z.infer<typeof aboutSchema>;

export interface VideoDraft {
  video: Blob;
  about: AboutVideo;
}

export const newDraft = (video: Blob): VideoDraft => ({
  video,
  about: { title: "", description: "", uploadedUrl: null },
});

export const keepAbout = (userId: string, about: AboutVideo) => sessionStore.setJson(storeKey(userId), about);

/** What a tab is about to publish waits there over a reload: nobody can record the same again. */
export async function keepVideo(userId: string, video: Blob): Promise<void> {
  await takeKeptFiles(KEPT_FILES);
  await keepFile(KEPT_FILES, userId, new File([video], "video", { type: video.type }));
}

export async function readDraft(userId: string): Promise<VideoDraft | null> {
  const about = sessionStore.getJson(storeKey(userId), aboutSchema);
  const kept = about && (await readKeptFiles(KEPT_FILES)).find((each) => each.about.get("id") === userId);
  return kept ? { video: kept.file, about } : null;
}

export async function forgetDraft(userId: string): Promise<void> {
  sessionStore.remove(storeKey(userId));
  await takeKeptFiles(KEPT_FILES);
}
