import type { Context } from "../../_shared/serverFunction.ts";

/** Stores a clip, a film or a voice-over and gives its address. The name is random, as the file is public. */
export async function storeGenerated(
  { admin }: Pick<Context, "admin">,
  file: Blob,
  extension: "mp4" | "mp3",
) {
  const bucket = admin.storage.from("generated-videos");
  const path = `${crypto.randomUUID()}.${extension}`;
  const { error } = await bucket.upload(path, file);
  if (error) throw error;
  return bucket.getPublicUrl(path).data.publicUrl;
}
