import type { SharedPayload } from "@/platform/native/sharedPayload";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { isVideoAddress, isVideoFile } from "../media/mediaAddress";

export type PostDestination = "moment" | "video" | "article" | "news";
export type Destination = PostDestination | "friend";

const VIDEO_SITES = /youtube\.com|youtu\.be|bilibili|vimeo|tiktok|douyin/i;
const TITLE_FROM_CAPTION = 80;

export const captionOf = ({ title, text, url }: SharedPayload) =>
  [title, text, url].filter(Boolean).join("\n").trim();

export function guessDestination({ title, text, url, files }: SharedPayload): Destination {
  if (files.some(isVideoFile) || isVideoAddress(url) || VIDEO_SITES.test(url)) return "video";
  return title && (text || url) ? "article" : "moment";
}

/**
 * The post that a share becomes. `fileUrl` is the address of the file that was uploaded, if any. Anyone reads all of a post,
 * so a title or a link that its author has taken out of the caption is left out, unless the link is a video to be played.
 */
export function sharedPost(
  payload: SharedPayload,
  type: PostDestination,
  caption: string,
  fileUrl: string | null,
) {
  const media = fileUrl ?? (isVideoAddress(payload.url) ? payload.url : null);
  const headline =
    (caption.includes(payload.title) && firstCharacters(payload.title, LONGEST.posts.title)) ||
    firstCharacters(caption.split("\n")[0] ?? "", TITLE_FROM_CAPTION);
  return {
    type,
    title: type === "article" || type === "news" ? headline : null,
    description: caption,
    media_url: media,
    thumbnail_url: media && isVideoAddress(media) ? null : media,
    original_language: "auto",
    metadata: { source: "external_share" },
  };
}
