import { unwrap } from "@/core/backend/outcome";
import { freshFilePath, uploadPublicFile } from "@/core/backend/storage";
import { isVideoAddress } from "../media/mediaAddress";
import { isVideoFile } from "./sharedPost";

function uploadSharedFile(file: File, userId: string): Promise<string> {
  // The feeds know a video by its ending, which a phone's gallery may leave off.
  const ending = isVideoFile(file) && !isVideoAddress(file.name) ? ".mp4" : "";
  return unwrap(uploadPublicFile("posts", freshFilePath(userId, file) + ending, file));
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
