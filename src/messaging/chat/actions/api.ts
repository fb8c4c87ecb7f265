import { freshFilePath, uploadPublicFile } from "@/core/backend/storage";

const BUCKET = "task-materials";

/** Stores a file under a fresh name in `folder` and gives its public address. */
export function uploadFile(folder: string, file: File) {
  return uploadPublicFile(BUCKET, freshFilePath(folder, file), file);
}
