import * as z from "zod/mini";
import { sessionStore } from "@/platform/deviceStore";
import { keepFile, readKeptFiles, takeKeptFiles } from "@/platform/keptFiles";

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

/** They wait on, should the page reload before their user has decided. */
export async function readForwardedFiles(userId: string): Promise<File[]> {
  if (!sessionStore.getJson(storeKey(userId), share)) return [];
  return (await readKeptFiles(KEPT_FILES)).map(({ file }) => file);
}

export async function forgetForwardedFiles(userId: string): Promise<void> {
  sessionStore.remove(storeKey(userId));
  await takeKeptFiles(KEPT_FILES);
}
