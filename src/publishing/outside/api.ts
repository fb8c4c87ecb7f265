import * as z from "zod/mini";
import { fetchFunction } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { BackendError, unwrap } from "@/core/backend/outcome";
import type { InputOf } from "@/core/backend/serverFunctions";
import { DAY_MS } from "@/core/format/durations";
import type { MadeVideo } from "../delivery/madeVideo";
import { buildReferralShareUrl } from "./platforms";

const FIRST_REPORT_AFTER_MS = 2 * DAY_MS;

const outcomeSchema = z.object({
  postIds: z.array(z.object({ platform: z.string(), postId: z.string() })),
  failed: z.array(z.object({ platform: z.string(), error: z.string() })),
});

/** Posts a video or a picture of our own storage, once for a key. Throws when no platform took it. */
export async function postToPlatforms(request: InputOf<"ayrshare-publish">, idempotency_key: string) {
  const response = await unwrap(fetchFunction("ayrshare-publish", { body: { ...request, idempotency_key } }));
  const reply = z.union([outcomeSchema, z.object({ error: z.string() })]).parse(await response.json());
  if ("error" in reply) throw new BackendError({ code: reply.error, message: reply.error });
  return reply;
}

interface Posted {
  userId: string;
  video: MadeVideo;
  stored: { media: string; thumbnail: string | null };
  postIds: z.infer<typeof outcomeSchema>["postIds"];
  /** The number in the caption's link, if it had one. */
  referral: string | null;
}

/** The video is out by now, so a row that cannot be written is only logged. */
export async function recordOutsidePosts({ userId, video, stored, postIds, referral }: Posted) {
  const { title, description, intent, source } = video;
  const posts = await supabase
    .from("posts")
    .insert(
      postIds.map(({ platform }, index) => ({
        user_id: userId,
        type: "video",
        title,
        description,
        media_url: stored.media,
        thumbnail_url: stored.thumbnail,
        metadata: {
          intent,
          source,
          platform,
          ayrshare_post_ids: postIds,
          ref_included: referral !== null,
          ref_zumi_number: referral,
          // One row each for the reports, and one video in the feed.
          is_copy: index > 0 || undefined,
        },
      })),
    )
    .select("id");
  const postAt = (index: number) => posts.data?.[index]?.id ?? null;

  const tracking = await supabase.from("publish_tracking").insert(
    postIds.map(({ platform, postId }, index) => ({
      user_id: userId,
      post_id: postAt(index),
      platform,
      external_id: postId,
      published_at: new Date().toISOString(),
      next_poll_at: new Date(Date.now() + FIRST_REPORT_AFTER_MS).toISOString(),
      current_node: "D2",
      status: "active",
      metadata: { intent, source },
    })),
  );
  const referrals =
    referral === null
      ? null
      : await supabase.from("referral_events").insert(
          postIds.map(({ platform }, index) => ({
            ref_user_id: userId,
            ref_zumi_number: referral,
            source_post_id: postAt(index),
            source_platform: platform,
            attribution_method: "utm_share",
            metadata: {
              intent,
              ref_url: buildReferralShareUrl(referral, platform),
              ayrshare_post_ids: postIds,
            },
          })),
        );

  const error = posts.error ?? tracking.error ?? referrals?.error;
  if (error) console.error("[publishing/outside] recording the posts failed:", error);
}
