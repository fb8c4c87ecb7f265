import { z } from "zod";
import { deedKey } from "../_shared/deedKey.ts";
import { isOwnPublicFile } from "../_shared/files/publicFiles.ts";
import { onceOutside } from "../_shared/onceOutside.ts";
import { SOCIAL_PLATFORMS } from "../_shared/ports/socialPosting.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

const PICTURE = /\.(png|jpe?g|webp|gif)$/i;

/** Posts a video or a picture of our own storage to outside platforms, through the operator's account. */
export const publishOutside = userFunction({
  name: "ayrshare-publish",
  input: z.object({
    videoUrl: z.url().max(2000),
    caption: z.string().max(2000),
    platforms: z.array(z.enum(SOCIAL_PLATFORMS)).min(1).max(SOCIAL_PLATFORMS.length),
    idempotency_key: deedKey,
  }),
  rateLimit: { calls: 20, seconds: 3600 },
  refusalForm: ({ code }) => ({ error: code }),
  async handle({ input, user, sql, port, url }) {
    const file = new URL(input.videoUrl);
    if (!isOwnPublicFile(file, { url })) throw new Refusal("FORBIDDEN");

    const post = {
      mediaUrl: file.href,
      isVideo: !PICTURE.test(file.pathname),
      caption: input.caption,
      platforms: [...new Set(input.platforms)],
    };
    const service = port("socialPosting");
    const outcome = await onceOutside(
      { sql, user },
      {
        key: input.idempotency_key,
        // A second try may have stored the file anew.
        terms: JSON.stringify([post.caption, post.platforms]),
        async act() {
          const answer = await service.post(post);
          if (answer.postIds.length === 0) throw new Refusal(answer.failed[0]?.error ?? "UPSTREAM_ERROR");
          return answer;
        },
        find: () => service.findPost(post),
      },
    );

    const posts = outcome.postIds.map(({ platform, postId }) => ({
      platform,
      external_id: postId,
      user_id: user.id,
    }));
    await sql`insert into private.outside_posts ${sql(posts)} on conflict do nothing`;
    return outcome;
  },
});
