import * as z from "zod/mini";
import { UNSENT_PREFIX } from "@/core/auth/session";
import { deviceStore } from "@/platform/deviceStore";
import { dropKeptFile, keepFile, readKeptFiles } from "@/platform/keptFiles";

const KEPT_FILES = "short-video";
const storeKey = (userId: string, id: string) => `${UNSENT_PREFIX}${userId}:${KEPT_FILES}:${id}`;

const aboutSchema = z.object({
  title: z.string(),
  description: z.string(),
  /** Where it was uploaded to, so that what was published before a reload is not published again. */
  uploadedUrl: z.nullable(z.string()),
});
export type AboutVideo = z.infer<typeof aboutSchema>;

export interface VideoDraft {
  id: string;
  video: Blob;
  about: AboutVideo;
}

export const newDraft = (video: Blob): VideoDraft => ({
  id: crypto.randomUUID(),
  video,
  about: { title: "", description: "", uploadedUrl: null },
});

/** What this page has taken for itself. */
const ownDrafts = new Set<string>();

/** Keeps other tabs from the draft until this page is gone. Tells whether none of them has it open. */
function holdAlone(id: string): Promise<boolean> {
  return new Promise((resolve) => {
    if (!("locks" in navigator)) return resolve(true);
    void navigator.locks.request(`${KEPT_FILES}:${id}`, { ifAvailable: true }, (lock) => {
      resolve(lock !== null);
      return lock && new Promise(() => {});
    });
  });
}

/** What is about to be published waits on the device, also over a restart: nobody can record the same again. */
export async function keepDraft(userId: string, { id, video, about }: VideoDraft): Promise<void> {
  deviceStore.setJson(storeKey(userId, id), about);
  if (ownDrafts.has(id)) return;
  ownDrafts.add(id);
  await holdAlone(id);
  await keepFile(KEPT_FILES, id, new File([video], "video", { type: video.type }));
}

/** The newest draft that no other tab has open. */
export async function readDraft(userId: string): Promise<VideoDraft | null> {
  for (const { file, about: address } of (await readKeptFiles(KEPT_FILES)).reverse()) {
    const id = address.get("id") ?? "";
    const isOwn = ownDrafts.has(id);
    if (!isOwn && !(await holdAlone(id))) continue;
    const about = deviceStore.getJson(storeKey(userId, id), aboutSchema);
    if (about) {
      ownDrafts.add(id);
      return { id, video: file, about };
    }
    // Its user has left the device.
    if (!isOwn) await dropKeptFile(KEPT_FILES, id);
  }
  return null;
}

export async function forgetDraft(userId: string, id: string): Promise<void> {
  deviceStore.remove(storeKey(userId, id));
  await dropKeptFile(KEPT_FILES, id);
}
