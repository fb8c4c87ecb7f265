import { z } from "zod";
import type {
  PostingOutcome,
  SocialPlatform,
  SocialPost,
  SocialPostingPort,
} from "../ports/socialPosting.ts";
import { Refusal } from "../Refusal.ts";
import type { Settings } from "../settings.ts";
import { vendorFailure, vendorFetch } from "./vendorFetch.ts";

const API = "https://api.ayrshare.com/api";
/** The service says in such a reply's body what each platform did. */
const REFUSING_STATUSES = [400, 402, 403];
const NEEDS_PAID_PLAN = /(paid|premium|business) plan|upgrade/i;

const problem = z.object({ platform: z.string().optional(), message: z.string().default("") });
const postReply = problem.extend({
  id: z.string().nullish(),
  status: z.string().optional(),
  postIds: z.array(z.object({ platform: z.string(), status: z.string(), id: z.coerce.string() })).default([]),
  errors: z.array(problem).default([]),
});
const historyReply = z.array(
  postReply.extend({ post: z.string().default(""), mediaUrls: z.array(z.string()).default([]) }),
);
const figuresReply = z.object({ analytics: z.record(z.string(), z.unknown()) });

/** Every platform has its own names for the two figures. */
const VIEWS = ["views", "viewsCount", "videoViews", "playsCount", "impressionCount", "impressions"];
const LIKES = ["likes", "likeCount", "likesCount", "ups"];

function firstFigure(analytics: Record<string, unknown>, names: string[]) {
  const figures = { ...analytics, ...z.looseObject({}).safeParse(analytics.publicMetrics).data };
  return names.map((name) => figures[name]).find((figure) => typeof figure === "number") ?? 0;
}

/** TikTok names a post only after a while. Until then the service's own id has to do, or all such posts would be one. */
const UNNAMED = "pending";
const OWN_ID = "ayrshare:";

function outcomeOf(reply: z.infer<typeof postReply>, platforms: string[]): PostingOutcome {
  // While the service is still posting, it tells of neither. Whoever took that for a refusal would post again.
  if (reply.status !== "error" && reply.postIds.length + reply.errors.length === 0) {
    throw vendorFailure("social posting", `${reply.id} is still ${reply.status}`);
  }
  const posted = reply.postIds.filter(({ status }) => status === "success");
  return {
    serviceId: reply.id ?? null,
    postIds: posted.map(({ platform, id }) => ({
      platform,
      postId: id === UNNAMED && reply.id ? OWN_ID + reply.id : id,
    })),
    failed: platforms
      .filter((platform) => !posted.some((post) => post.platform === platform))
      .map((platform) => {
        const { message } = reply.errors.find((error) => error.platform === platform) ?? reply;
        return { platform, error: message || "The platform did not accept the post." };
      }),
  };
}

/** YouTube and Reddit refuse a post without a title, and Reddit one without a community. */
function platformOptions({ caption, platforms }: SocialPost, subreddit?: string) {
  const title = [...(caption.split("\n")[0] || "Zumi Chat")].slice(0, 100).join("");
  return {
    ...(platforms.includes("youtube") && { youTubeOptions: { title, visibility: "public" } }),
    ...(platforms.includes("reddit") && { redditOptions: { title, subreddit } }),
  };
}

export function ayrshareAdapters({
  AYRSHARE_API_KEY,
  AYRSHARE_SUBREDDIT,
  AYRSHARE_X_API_KEY,
  AYRSHARE_X_API_SECRET,
}: Settings) {
  if (!AYRSHARE_API_KEY) return null;

  const keysForX = AYRSHARE_X_API_KEY &&
    AYRSHARE_X_API_SECRET && {
      "x-twitter-oauth1-api-key": AYRSHARE_X_API_KEY,
      "x-twitter-oauth1-api-secret": AYRSHARE_X_API_SECRET,
    };
  const headers = {
    authorization: `Bearer ${AYRSHARE_API_KEY}`,
    "content-type": "application/json",
    ...keysForX,
  };

  async function ask(method: string, endpoint: string, body: object, expected?: number[]): Promise<unknown> {
    const request = { method, headers, body: JSON.stringify(body) };
    return (await vendorFetch("social posting", `${API}/${endpoint}`, request, expected)).json();
  }

  const socialPosting: SocialPostingPort = {
    async post(request) {
      const { caption, mediaUrl, isVideo } = request;
      const obstacles: Partial<Record<SocialPlatform, string | false>> = {
        // Without an X app's keys, the service would refuse the other platforms as well.
        twitter: !keysForX && "This app is not connected to X.",
        youtube: !isVideo && "YouTube only takes videos.",
      };
      const platforms = request.platforms.filter((name) => !obstacles[name]);
      const leftOut = request.platforms.flatMap((platform) => {
        const error = obstacles[platform];
        return error ? { platform, error } : [];
      });
      if (platforms.length === 0) return { serviceId: null, postIds: [], failed: leftOut };

      const body = {
        post: caption,
        platforms,
        mediaUrls: [mediaUrl],
        isVideo,
        // Otherwise the post gets other words than its author has read, by which `findPost` would not know it.
        shortenLinks: false,
        ...platformOptions(request, AYRSHARE_SUBREDDIT),
      };
      const reply = postReply.parse(await ask("POST", "post", body, REFUSING_STATUSES));
      const outcome = outcomeOf(reply, platforms);
      if (
        outcome.postIds.length === 0 &&
        [reply, ...reply.errors].some(({ message }) => NEEDS_PAID_PLAN.test(message))
      ) {
        throw new Refusal("plan_upgrade_required");
      }
      return { ...outcome, failed: [...outcome.failed, ...leftOut] };
    },
    async findPost({ caption, mediaUrl, platforms }) {
      const reply = await vendorFetch("social posting", `${API}/history?lastDays=7`, { headers });
      const earlier = historyReply
        .parse(await reply.json())
        .find(({ post, mediaUrls }) => post === caption && mediaUrls.includes(mediaUrl));
      return earlier ? outcomeOf(earlier, platforms) : null;
    },
    async delete(id) {
      await ask("DELETE", "post", { id });
    },
    async figures({ platform, postId }) {
      const isOwnId = postId.startsWith(OWN_ID);
      const reply = await ask("POST", "analytics/post", {
        id: isOwnId ? postId.slice(OWN_ID.length) : postId,
        platforms: [platform],
        ...(!isOwnId && { searchPlatformId: true }),
      });
      const { analytics } = figuresReply.parse(z.looseObject({}).parse(reply)[platform]);
      return { views: firstFigure(analytics, VIEWS), likes: firstFigure(analytics, LIKES) };
    },
  };
  return { socialPosting };
}
