import { randomUUID } from "node:crypto";
import type { Sql } from "postgres";
import type { SocialPost, SocialPostingPort } from "../../supabase/functions/_shared/ports/socialPosting.ts";
import { Refusal } from "../../supabase/functions/_shared/Refusal.ts";
import { record } from "./records.ts";

/** In place of a platform: the whole call is refused, as a free plan's would be. */
export const WHOLE_CALL = "plan";

/** In place of a platform: the post goes out, but its reply is lost. */
export const REPLY = "reply";

/** The next post whose caption holds `caption` is refused for that platform. */
export async function refuseNextPost(sql: Sql, refused: string, caption = "") {
  await sql`insert into stand_ins.posting_refusals ${sql({ refused, caption })}`;
}

/** The newest calls, of all or of those whose caption holds these words. */
export async function socialPosts(sql: Sql, caption = "") {
  const rows = await sql<{ request: SocialPost & { serviceId: string }; deleted: boolean }[]>`
    select request, exists (
      select from stand_ins.records as later
      where port = 'socialPosting' and later.request ->> 'deleted' = post.request ->> 'serviceId'
    ) as deleted
    from stand_ins.records as post
    where port = 'socialPosting' and strpos(request ->> 'caption', ${caption}) > 0 order by id desc limit 30`;
  return rows.map(({ request, deleted }) => ({ ...request, deleted }));
}

export function socialPostingStandIn(sql: Sql): SocialPostingPort {
  return {
    async post(request) {
      const serviceId = randomUUID();
      await record(sql, "socialPosting", { ...request, serviceId });
      const refusals = await sql<{ refused: string }[]>`
        delete from stand_ins.posting_refusals where strpos(${request.caption}, caption) > 0 returning refused`;
      const isRefused = (name: string) => refusals.some(({ refused }) => refused === name);
      if (isRefused(WHOLE_CALL)) throw new Refusal("plan_upgrade_required");
      if (isRefused(REPLY)) throw new Refusal("UPSTREAM_ERROR");
      return {
        serviceId,
        postIds: request.platforms.flatMap((platform) =>
          isRefused(platform) ? [] : { platform, postId: `stand-in-${randomUUID()}` },
        ),
        failed: request.platforms
          .filter(isRefused)
          .map((platform) => ({ platform, error: "The stand-in was told to refuse this platform." })),
      };
    },
    async findPost(request) {
      const known = (await socialPosts(sql, request.caption)).find(
        ({ mediaUrl }) => mediaUrl === request.mediaUrl,
      );
      if (!known) return null;
      const failed = request.platforms
        .filter((platform) => !known.platforms.includes(platform))
        .map((platform) => ({ platform, error: "The stand-in was not told of this platform." }));
      const postIds = known.platforms.map((platform) => ({ platform, postId: `stand-in-${randomUUID()}` }));
      return { serviceId: known.serviceId, postIds, failed };
    },
    async delete(deleted) {
      const known = await sql`
        select from stand_ins.records where port = 'socialPosting' and request ->> 'serviceId' = ${deleted}`;
      if (known.length === 0) throw new Refusal("UPSTREAM_ERROR", "The stand-in knows no such post.");
      await record(sql, "socialPosting", { deleted });
    },
    async figures({ postId }) {
      const views = 200 + [...postId].reduce((sum, sign) => (sum * 31 + sign.charCodeAt(0)) % 4800, 0);
      return { views, likes: Math.round(views / 12) };
    },
  };
}
