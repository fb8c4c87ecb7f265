import { z } from "zod";
import { LONGEST } from "../_shared/catalogues/textLimits.ts";
import { deedKey } from "../_shared/deedKey.ts";
import { isOwnPublicFile } from "../_shared/files/publicFiles.ts";
import { mayBeDone, onceOutside } from "../_shared/onceOutside.ts";
import { type PostingOutcome, SOCIAL_PLATFORMS } from "../_shared/ports/socialPosting.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { acceptedPost } from "./acceptedPost.ts";
import { notePublication } from "./notePublication.ts";

const includes = (list: { platform: string }[], name: string) =>
  list.some(({ platform }) => platform === name);

const PICTURE = /\.(png|jpe?g|webp|gif)$/i;

/** What the app's own post says of a video that My AI has made. */
const record = z.object({
  title: z.string().max(LONGEST.posts.title),
  description: z.string().max(LONGEST.posts.description).nullable(),
  thumbnail_url: z.url().max(2000).nullable(),
  intent: z.string().max(100).nullable(),
  source: z.string().max(100),
  /** The link in the caption, if it has one. */
  referral_link: z.url().max(500).nullable(),
});

/** Posts a video or a picture of our own storage to outside platforms, through the operator's account. */
export const publishOutside = userFunction({
  name: "ayrshare-publish",
  input: z.object({
    videoUrl: z.url().max(2000),
    caption: z.string().max(2000),
    platforms: z.array(z.enum(SOCIAL_PLATFORMS)).min(1).max(SOCIAL_PLATFORMS.length),
    record: record.optional(),
    idempotency_key: deedKey,
  }),
  rateLimit: { calls: 20, seconds: 3600 },
  refusalForm: ({ code }) => ({ error: code }),
  async handle({ input, user, ...context }) {
    const { sql, port, url, address } = context;
    const file = new URL(input.videoUrl);
    if (!isOwnPublicFile(file, { url })) throw new Refusal("FORBIDDEN");

    const post = {
      mediaUrl: file.href,
      isVideo: !PICTURE.test(file.pathname),
      caption: input.caption,
      platforms: [...new Set(input.platforms)],
    };
    const service = port("socialPosting");

    /** Where the file is already: another window may have published it, or an earlier try. */
    const standing = () => sql<PostingOutcome["postIds"]>`
      select platform, external_id as "postId" from private.outside_posts
      where user_id = ${user.id} and media_url = ${post.mediaUrl} and platform = any(${post.platforms})`;

    async function countAsPost() {
      const [{ limits }] = await sql<[{ limits: Record<string, number> }]>`
        select private.limits_of_publication(
          ${user.id}, ${post.mediaUrl}, ${sql.json(input.record ?? null)}, ${address}) as limits`;
      const [{ within }] = await sql<[{ within: boolean }]>`
        select private.count_within(${sql.json(limits)}, '6 hours', 1) as within`;
      if (!within) throw new Refusal("RATE_LIMITED");
      return () => sql`select private.uncount(${sql.json(limits)}, 1)`;
    }

    const publication = {
      user_id: user.id,
      key: input.idempotency_key,
      request: post,
      record: input.record ?? null,
    };

    /** Before the outcome is kept, so that a try which broke off here is made up for, and no later one notes it again. */
    async function note(outcome: PostingOutcome) {
      // The service knows only of the platforms that it was told of this time.
      const there = await standing();
      const postIds = [
        ...outcome.postIds,
        ...there.filter(({ platform }) => !includes(outcome.postIds, platform)),
      ];
      const failed = outcome.failed.filter(({ platform }) => !includes(there, platform));
      if (postIds.length === 0) throw new Refusal(failed[0]?.error ?? "UPSTREAM_ERROR");
      if (!(await notePublication(sql, publication, { ...outcome, postIds })))
        throw new Refusal("publication_deleted");
      return { postIds, failed };
    }

    async function tell(platforms: typeof post.platforms) {
      const accepted = await acceptedPost(context, user, { ...post, platforms });
      // By this address, a lost publication is found, even when its user and their files are gone.
      await sql`
        update private.publications_under_way set request = request || ${sql.json({ givenUrl: accepted.mediaUrl })}
        where user_id = ${user.id} and key = ${publication.key}`;
      return service.post(accepted);
    }

    return onceOutside(
      { sql, user },
      {
        key: input.idempotency_key,
        // A second try may have stored the file anew.
        terms: JSON.stringify([post.caption, post.platforms]),
        async act() {
          await sql`
            select private.begin_publication(
              ${user.id}, ${publication.key}, ${sql.json(post)}, ${sql.json(input.record ?? null)})`;
          const there = await standing();
          const platforms = post.platforms.filter((name) => !includes(there, name));
          let uncount: Awaited<ReturnType<typeof countAsPost>> | undefined;
          try {
            // Before it is out, since that cannot be undone everywhere.
            uncount = await countAsPost();
            const answer =
              platforms.length > 0 ? await tell(platforms) : { serviceId: null, postIds: [], failed: [] };
            return await note(answer);
          } catch (error) {
            await uncount?.();
            if (!mayBeDone(error)) {
              await sql`
                delete from private.publications_under_way where user_id = ${user.id} and key = ${publication.key}`;
            }
            throw error;
          }
        },
        async find() {
          const [told] = await sql<{ givenUrl: string | null }[]>`
            select request ->> 'givenUrl' as "givenUrl" from private.publications_under_way
            where user_id = ${user.id} and key = ${publication.key}`;
          // Made anew, a copy in another format may have another address.
          const given = told?.givenUrl
            ? { ...post, mediaUrl: told.givenUrl }
            : await acceptedPost(context, user, post);
          const earlier = await service.findPost(given);
          return earlier && note(earlier);
        },
      },
    );
  },
});
