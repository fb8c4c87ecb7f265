import * as z from "zod/mini";
import { sessionStore } from "@/platform/deviceStore";
import { keepFile, takeKeptFiles } from "@/platform/keptFiles";

const storeKey = (userId: string) => `zumi:share-forward:${userId}`;
const KEPT_FILES = "forwarded-files";

const share = z.object({ text: z.string(), url: z.string(), files: z.array(z.string()) });

/** Keeps what the user shares with a friend for the chat that they open next. */
export async function forwardShare(userId: string, text: string, url: string, files: File[]): Promise<void> {
  sessionStore.setJson(storeKey(userId), { text, url, files: files.map(({ name }) => name) });
  await takeKeptFiles(KEPT_FILES);
  await Promise.all(files.map((file, index) => keepFile(KEPT_FILES, String(index), file)));
}

/** The files stay until they are taken too. */
export function takeForwardedText(userId: string): string {
  const key = storeKey(userId);
  const forwarded = sessionStore.getJson(key, share);
  if (!forwarded) return "";
  const { text, url, files } = forwarded;
  if (files.length > 0) sessionStore.setJson(key, { text: "", url: "", files });
  else sessionStore.remove(key);
  return text.includes(url) ? text : `${text}\n${url}`.trim();
}

export async function takeForwardedFiles(userId: string): Promise<File[]> {
  const key = storeKey(userId);
  const isWaiting = sessionStore.getJson(key, share) !== null;
  sessionStore.remove(key);
  return isWaiting ? takeKeptFiles(KEPT_FILES) : [];
}
