import { storePublicFile } from "../../_shared/files/publicFiles.ts";
import type { Context } from "../../_shared/serverFunction.ts";

const BUCKET = "generated-videos";

/** Stores a clip, a film or a voice-over and gives its address. The name is random, as the file is public. */
export function storeGenerated({ admin }: Pick<Context, "admin">, file: Blob, extension: "mp4" | "mp3") {
  return storePublicFile(admin, BUCKET, `${crypto.randomUUID()}.${extension}`, file);
}

/** Removes a stored file whose address nobody was given. */
export async function discardGenerated({ admin }: Pick<Context, "admin">, address: string) {
  const { error } = await admin.storage.from(BUCKET).remove([address.slice(address.lastIndexOf("/") + 1)]);
  if (error) console.warn("[studio/video] a spare copy was not removed:", error);
}
