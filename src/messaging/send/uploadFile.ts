import { freshFilePath, uploadPublicFile } from "@/core/backend/storage";
import { PICTURE_TYPES } from "../../../supabase/functions/_shared/catalogues/pictureTypes";

const BUCKET = "task-materials";

const isShown = ({ type }: File) =>
  PICTURE_TYPES.includes(type) || /^((video|audio|text)\/.+|application\/pdf)$/.test(type);

/**
 * Stores a file under a fresh name in `folder` and gives its public address. One of an unusual kind is downloaded. Only
 * a picture that is shown as one must be of a kind that browsers draw.
 */
export function uploadFile(folder: string, file: File, isPicture: boolean) {
  const typed = isShown(file) ? file : new File([file], file.name, { type: "application/octet-stream" });
  return uploadPublicFile(BUCKET, freshFilePath(folder, file), typed, { asItIs: !isPicture });
}
