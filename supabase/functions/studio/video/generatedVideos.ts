import type { Context } from "../../_shared/serverFunction.ts";

const BUCKET = "generated-videos";

/** Stores a clip, a film or a voice-over and gives its address. The name is random, as the file is public. */
export async function storeGenerated(
  { admin }: Pick<Context, "admin">,
  file: Blob,
  extension: "mp4" | "mp3",
) {
  const bucket = admin.storage.from(BUCKET);
  const path = `${crypto.randomUUID()}.${extension}`;
  const { error } = await bucket.upload(path, file);
  if (error) throw error;
  return bucket.getPublicUrl(path).data.publicUrl;
}

/** Removes a stored file whose address nobody was given. */
export async function discardGenerated({ admin }: Pick<Context, "admin">, address: string) {
  const { error } = await admin.storage.from(BUCKET).remove([address.slice(address.lastIndexOf("/") + 1)]);
  if (error) console.warn("[studio/video] a spare copy was not removed:", error);
}
