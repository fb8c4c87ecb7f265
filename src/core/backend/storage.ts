import { StorageClient } from "@supabase/storage-js";
import { fetchAsCaller, serviceUrl } from "./client";

export const storage = new StorageClient(serviceUrl("storage"), {}, fetchAsCaller);

/** A path in `folder` that no earlier upload has, with what is safe of the file's own name. */
export function freshFilePath(folder: string, file: File): string {
  return `${folder}/${Date.now()}_${file.name.replace(/[^\w.-]+/g, "_")}`;
}

/** Stores a new file in a public bucket; `data` is its address. */
export async function uploadPublicFile(bucketName: string, path: string, file: File) {
  const bucket = storage.from(bucketName);
  const { error } = await bucket.upload(path, file, { upsert: false, contentType: file.type || undefined });
  if (error) return { data: null, error };
  return { data: bucket.getPublicUrl(path).data.publicUrl, error };
}
