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
  postIds: { platform: string; postId: string }[];
  failed: { platform: string; error: string }[];
};

export type SocialPostingPort = {
  /** Refuses with "plan_upgrade_required" when the operator's account may not post this. */
  post(request: SocialPost): Promise<PostingOutcome>;
  /** What came of the same post, if the service was told of it before; else null. */
  findPost(request: SocialPost): Promise<PostingOutcome | null>;
  figures(post: { platform: string; postId: string }): Promise<{ views: number; likes: number }>;
};
