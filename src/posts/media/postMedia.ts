import { ownMedia } from "@/core/backend/ownMedia";
import { webAddress } from "@/platform/text/webAddress";
import { isVideoAddress } from "./mediaAddress";

export interface PostAddresses {
  media_url: string | null;
  thumbnail_url: string | null;
}

const onWeb = (address: string | null) => (address && webAddress(address) ? address : null);

/** An author can store any text as an address. Whatever is read from `posts` passes through here. */
export function withWebAddresses<Post extends PostAddresses>(post: Post): Post {
  return { ...post, media_url: onWeb(post.media_url), thumbnail_url: onWeb(post.thumbnail_url) };
}

/** What there is to draw. A video may be a link to another host; a picture has to be our own. */
export function postMedia({ media_url, thumbnail_url }: PostAddresses) {
  const still = [thumbnail_url, media_url].find((address) => address && !isVideoAddress(address));
  return {
    video: media_url && isVideoAddress(media_url) ? onWeb(media_url) : null,
    picture: ownMedia(still),
  };
}
