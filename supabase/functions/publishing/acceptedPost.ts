import type { SocialPost } from "../_shared/ports/socialPosting.ts";
import type { Context } from "../_shared/serverFunction.ts";
import { mixOnce } from "./mixSound.ts";

/** The post as the service is told of it: most platforms refuse WebM, in which most browsers record. */
export async function acceptedPost(
  context: Context,
  user: { id: string },
  post: SocialPost,
): Promise<SocialPost> {
  if (!/\.webm$/i.test(post.mediaUrl)) return post;
  const { muxedUrl } = await mixOnce(context, user, { video_url: post.mediaUrl });
  return { ...post, mediaUrl: muxedUrl };
}
