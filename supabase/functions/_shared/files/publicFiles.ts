import type { BackendClient } from "../clients.ts";
import { Refusal } from "../Refusal.ts";

export const isOwnPublicFile = (file: URL, { url }: { url: string }) =>
  file.href.startsWith(`${url}/storage/v1/object/public/`);

/** The storage service passes on a refusal by SQL, such as "too_many_files", as its message alone. */
export const storageFailure = (error: Error) =>
  /^[a-z]+(_[a-z]+)+$/.test(error.message) ? new Refusal(error.message) : error;

/**
 * Stores a file and gives its address. Whoever has that reads the file, so the path must not be guessable. A runner that
 * does it again, after one that has died, replaces the file.
 */
export async function storePublicFile(admin: BackendClient, bucketName: string, path: string, file: Blob) {
  const bucket = admin.storage.from(bucketName);
  const { error } = await bucket.upload(path, file, { upsert: true });
  if (error) throw storageFailure(error);
  return bucket.getPublicUrl(path).data.publicUrl;
}
