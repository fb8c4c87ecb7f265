import { unwrap } from "@/core/backend/outcome";
import { freshFilePath, uploadPublicFile } from "@/core/backend/storage";
import { identityOf, publishPost } from "../feed/api";
import { isPictureFile, isVideoFile, missingEnding, requirePictureOrVideo } from "../media/mediaAddress";
import { QUICK_PUBLISH_POST_TYPES, type QuickPublishType } from "./quickPublishTypes";

/**
 * Stores the file and, for a type that has posts, publishes it under its own name. Gives the post's id, if there is one.
 * Throws the backend's error.
 */
export async function publishFile(userId: string, { key }: QuickPublishType, file: File) {
  const postType = QUICK_PUBLISH_POST_TYPES[key];
  if (postType) requirePictureOrVideo(file);
  const path = freshFilePath(`${userId}/quickpublish-${key}`, file) + missingEnding(file);
  const publicUrl = await unwrap(uploadPublicFile("published-media", path, file));
  if (!postType) return null;

  const isImage = isPictureFile(file);
  const post = {
    user_id: userId,
    type: postType,
    title: file.name,
    media_url: isImage || isVideoFile(file) ? publicUrl : null,
    thumbnail_url: isImage ? publicUrl : null,
  };
  return publishPost(post, identityOf(file));
}
