import type { BackendClient } from "../clients.ts";

export const isOwnPublicFile = (file: URL, { url }: { url: string }) =>
  file.href.startsWith(`${url}/storage/v1/object/public/`);

/** Stores a file and gives its address. Whoever has that reads the file, so the path must not be guessable. */
export async function storePublicFile(admin: BackendClient, bucketName: string, path: string, file: Blob) {
  const bucket = admin.storage.from(bucketName);
  const { error } = await bucket.upload(path, file);
  if (error) throw error;
  return bucket.getPublicUrl(path).data.publicUrl;
}
