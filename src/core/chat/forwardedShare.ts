import * as z from "zod/mini";
import { sessionStore } from "@/platform/deviceStore";
import { keepFile, readKeptFiles, takeKeptFiles } from "@/platform/keptFiles";
import { lastingText } from "./lastingText";

const storeKey = (userId: string) => `zumi:share-forward:${userId}`;
const KEPT_FILES = "forwarded-files";

const share = z.object({
  text: z.string(),
  /** The one that was opened for it, and what had been typed there before. */
  chat: z.optional(z.object({ id: z.string(), draft: z.string(), filesDeclined: z.optional(z.boolean()) })),
});

type Share = z.infer<typeof share>;

export const readForwardedShare = (userId: string) => sessionStore.getJson(storeKey(userId), share);

/** Without a chat, it waits for the one that is opened next. */
export const storeForwardedShare = (userId: string, forwarded: Share) =>
  sessionStore.setJson(storeKey(userId), forwarded);

/** Keeps what the user shares with a friend for the chat that they open next. */
export async function forwardShare(userId: string, text: string, url: string, files: File[]): Promise<void> {
  storeForwardedShare(userId, {
    text: lastingText(text.includes(url) ? text : `${text}\n${url}`.trim()),
  });
  await takeKeptFiles(KEPT_FILES);
  await Promise.all(files.map((file, index) => keepFile(KEPT_FILES, String(index), file)));
}

export async function forgetForwardedShare(userId: string): Promise<void> {
  sessionStore.remove(storeKey(userId));
  await takeKeptFiles(KEPT_FILES);
}

/** The text for a chat that is opened, if it is the first one. `draft` is what had been typed there. */
export function takeForwardedText(userId: string, id: string, draft: string): string {
  const forwarded = readForwardedShare(userId);
  if (!forwarded) return "";
  if (!forwarded.chat) {
    storeForwardedShare(userId, { ...forwarded, chat: { id, draft } });
    return forwarded.text;
  }
  if (forwarded.chat.id !== id) void forgetForwardedShare(userId);
  return "";
}

/** They wait on, should the page reload before their user has decided. */
export async function readForwardedFiles(userId: string, chatId: string): Promise<File[]> {
  const chat = readForwardedShare(userId)?.chat;
  if (chat?.id !== chatId || chat.filesDeclined) return [];
  return (await readKeptFiles(KEPT_FILES)).map(({ file }) => file);
}

/** It may have been the wrong chat, so they stay for another. */
export function declineForwardedFiles(userId: string): void {
  const forwarded = readForwardedShare(userId);
  if (forwarded?.chat)
    storeForwardedShare(userId, { ...forwarded, chat: { ...forwarded.chat, filesDeclined: true } });
}
