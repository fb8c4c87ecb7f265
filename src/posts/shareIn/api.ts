import { unwrap } from "@/core/backend/outcome";
import { freshFilePath, uploadPublicFile } from "@/core/backend/storage";
import { missingEnding, requirePictureOrVideo } from "../media/mediaAddress";

async function uploadSharedFile(file: File, userId: string): Promise<string> {
  requirePictureOrVideo(file);
  return unwrap(uploadPublicFile("posts", freshFilePath(userId, file) + missingEnding(file), file));
}

/**
 * The address of the first file that can be stored: a post shows one, so the others are not made public.
 * Null without files; throws when none could be stored.
 */
export async function uploadSharedFiles([file, ...others]: File[], userId: string): Promise<string | null> {
  if (!file) return null;
  try {
    return await uploadSharedFile(file, userId);
  } catch (error) {
    if (others.length === 0) throw error;
    console.warn("[posts/shareIn] an upload failed:", error);
    return uploadSharedFiles(others, userId);
  }
}
