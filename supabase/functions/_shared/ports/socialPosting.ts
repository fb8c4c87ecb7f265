export const SOCIAL_PLATFORMS = [
  "youtube",
  "tiktok",
  "instagram",
  "facebook",
  "twitter",
  "threads",
  "linkedin",
  "pinterest",
  "reddit",
  "telegram",
] as const;
export type SocialPlatform = (typeof SOCIAL_PLATFORMS)[number];

export type SocialPost = { mediaUrl: string; isVideo: boolean; caption: string; platforms: SocialPlatform[] };

/** Each platform that was asked for stands in one of the two lists. */
export type PostingOutcome = {
  /** The service's own id of the call, by which it deletes what it has posted. */
  serviceId: string | null;
  postIds: { platform: string; postId: string }[];
  failed: { platform: string; error: string }[];
};

export type SocialPostingPort = {
  /** Refuses with "plan_upgrade_required" when the operator's account may not post this. */
  post(request: SocialPost): Promise<PostingOutcome>;
  /** What came of the same post, if the service was told of it before; else null. */
  findPost(request: SocialPost): Promise<PostingOutcome | null>;
  /** Takes all that one call has posted off the platforms that allow it. */
  delete(serviceId: string): Promise<void>;
  figures(post: { platform: string; postId: string }): Promise<{ views: number; likes: number }>;
};
