import { StorageClient } from "@supabase/storage-js";
import { randomHex } from "@/platform/text/hex";
import { fetchAsCaller, serviceUrl } from "./client";

export const storage = new StorageClient(serviceUrl("storage"), {}, fetchAsCaller);

/** Whoever has a public file's address reads it, so every upload's path holds one of these. */
export const unguessableName = () => `${Date.now()}_${randomHex(16)}`;

/** A path in `folder` that nobody can guess, with what is safe of the file's own name. */
export function freshFilePath(folder: string, file: File): string {
  return `${folder}/${unguessableName()}_${file.name.replace(/[^\w.-]+/g, "_")}`;
}

/** Stores a new file in a public bucket; `data` is its address. Browsers may keep it for `cacheSeconds`. */
export async function uploadPublicFile(bucketName: string, path: string, file: File, cacheSeconds = 3600) {
  const bucket = storage.from(bucketName);
  const { error } = await bucket.upload(path, file, {
    upsert: false,
    contentType: file.type || undefined,
    cacheControl: String(cacheSeconds),
  });
  if (error) return { data: null, error };
  return { data: bucket.getPublicUrl(path).data.publicUrl, error };
}

/** The end of a file's name, if it is safe in a storage path. */
export function safeExtension(fileName: string, fallback = "bin"): string {
  const ending = fileName.slice(fileName.lastIndexOf(".") + 1).toLowerCase();
  return /^[a-z0-9]{1,8}$/.test(ending) ? ending : fallback;
}
