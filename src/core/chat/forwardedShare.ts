import * as z from "zod/mini";
import { sessionStore } from "@/platform/deviceStore";
import { keepFile, takeKeptFiles } from "@/platform/keptFiles";

const STORE_KEY = "zumi:share-forward";
const KEPT_FILES = "forwarded-files";

const share = z.object({ text: z.string(), url: z.string(), files: z.array(z.string()) });

/** Keeps what the user shares with a friend for the chat that they open next. */
export async function forwardShare(text: string, url: string, files: File[]): Promise<void> {
  await takeKeptFiles(KEPT_FILES);
  await Promise.all(files.map((file, index) => keepFile(KEPT_FILES, String(index), file)));
  sessionStore.setJson(STORE_KEY, { text, url, files: files.map(({ name }) => name) });
}

/** The files stay until they are taken too. */
export function takeForwardedText(): string {
  const forwarded = sessionStore.getJson(STORE_KEY, share);
  if (!forwarded) return "";
  const { text, url, files } = forwarded;
  if (files.length > 0) sessionStore.setJson(STORE_KEY, { text: "", url: "", files });
  else sessionStore.remove(STORE_KEY);
  return text.includes(url) ? text : `${text}\n${url}`.trim();
}

export async function takeForwardedFiles(): Promise<File[]> {
  const isWaiting = sessionStore.getJson(STORE_KEY, share) !== null;
  sessionStore.remove(STORE_KEY);
  return isWaiting ? takeKeptFiles(KEPT_FILES) : [];
}
