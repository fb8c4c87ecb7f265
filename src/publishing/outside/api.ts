import * as z from "zod/mini";
import { serverNow, serverTime } from "@/core/async/serverClock";
import { fetchFunction } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { refusal, unwrap } from "@/core/backend/outcome";
import { defineDeed } from "@/core/deeds/defineDeed";
import { DAY_MS } from "@/core/format/durations";
import type { MadeVideo } from "../delivery/madeVideo";
import { buildReferralShareUrl, type PlatformId } from "./platforms";

const FIRST_REPORT_AFTER_MS = 2 * DAY_MS;

const outcomeSchema = z.object({
  postIds: z.array(z.object({ platform: z.string(), postId: z.string() })),
  failed: z.array(z.object({ platform: z.string(), error: z.string() })),
});

type PostIds = z.infer<typeof outcomeSchema>["postIds"];

/** Throws when no platform took it. */
async function postToPlatforms({ media, caption, platforms }: OutsidePost, idempotency_key: string) {
  const body = { videoUrl: media, caption, platforms, idempotency_key };
  const response = await unwrap(fetchFunction("ayrshare-publish", { body }));
  const reply = z.union([outcomeSchema, z.object({ error: z.string() })]).parse(await response.json());
  if ("error" in reply) throw refusal(reply.error);
  return reply;
}

interface MadeVideoRecord {
  userId: string;
  video: Pick<MadeVideo, "title" | "description" | "intent" | "source">;
  thumbnail: string | null;
  /** The number in the caption's link, if it has one. */
  referral: string | null;
}

interface OutsidePost {
  /** In our own storage. A second try may have stored it anew. */
  media: string;
  caption: string;
  platforms: PlatformId[];
  /** For a video that My AI has made. */
  record?: MadeVideoRecord;
}

/** The video is out by now, so a row that cannot be written is only logged. */
async function recordOutsidePosts(postIds: PostIds, media: string, record: MadeVideoRecord) {
  const { userId, video, thumbnail, referral } = record;
  const { title, description, intent, source } = video;
  // The page may have closed right after an earlier try.
  const earlier = supabase.from("posts").select("id").eq("user_id", userId);
  const { data: known } = await earlier.contains("metadata", { ayrshare_post_ids: postIds }).limit(1);
  if (known?.length) return;

  const posts = await supabase
    .from("posts")
    .insert(
      postIds.map(({ platform }, index) => ({
        user_id: userId,
        type: "video",
        title,
        description,
        media_url: media,
        thumbnail_url: thumbnail,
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
      published_at: serverTime(),
      next_poll_at: serverTime(serverNow() + FIRST_REPORT_AFTER_MS),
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

/** `address` is the video's or the picture's, as the user sees it. */
export const outsidePost = defineDeed("outside-post", (address: string) => ({
  subject: address,
  act: postToPlatforms,
  terms: ({ caption, platforms }) => [caption, platforms],
  follow: ({ postIds }, { media, record }) => record && recordOutsidePosts(postIds, media, record),
}));
