/*
 * Uploads media to the `published-media` bucket through a test user's own client and gives back
 * the public address. The exported functions differ in where the bytes come from, a generated clip
 * or a file in `public`, and all end in `store`, which throws if the upload fails.
 */
import { randomUUID } from "node:crypto";
import { readFile } from "node:fs/promises";
import { media } from "../media.ts";
import type { TestUser } from "../users.ts";

async function store({ id, client }: TestUser, file: Blob, extension: string) {
  const bucket = client.storage.from("published-media");
  // The random name keeps repeated uploads by one user from colliding within the folder named by
  // their id.
  const path = `${id}/${randomUUID()}.${extension}`;
  const { error } = await bucket.upload(path, file);
  if (error) throw error;
  return bucket.getPublicUrl(path).data.publicUrl;
}

/** The address of a short, silent video in public storage. */
export const storeClip = async (user: TestUser, extension = "mp4") =>
  store(user, await media.makeClip({ ratio: "1:1", seconds: 2 }), extension);

export async function storePicture(user: TestUser) {
  const logo = await readFile(new URL("../../../public/zumi-logo-icon.png", import.meta.url));
  return store(user, new Blob([logo], { type: "image/png" }), "png");
}

export async function storeSound(user: TestUser) {
  const ringtone = await readFile(new URL("../../../public/ringtone.mp3", import.meta.url));
  return store(user, new Blob([ringtone], { type: "audio/mpeg" }), "mp3");
}
