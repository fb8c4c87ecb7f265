/** Where a made video can go. A channel writes a post of its `type` at once, or waits for a review. */
export const PUBLISH_CHANNELS = [
  {
    id: "moments",
    icon: "🌅",
    type: "moment",
    name: { en: "Moments", zh: "时光" },
    subtitle: { en: "Everyone sees it", zh: "所有人可见" },
  },
  {
    id: "video",
    icon: "🎬",
    type: "video",
    name: { en: "Video", zh: "视频" },
    subtitle: { en: "Short video", zh: "短视频频道" },
  },
  {
    id: "blog",
    icon: "📝",
    type: "article",
    name: { en: "Blog", zh: "博客" },
    subtitle: { en: "Article", zh: "长文章频道" },
  },
  {
    id: "mall",
    icon: "🛍️",
    name: { en: "Zumi Mall", zh: "Zumi Mall" },
    subtitle: { en: "Marketplace (review)", zh: "售卖（需审核）" },
    review: {
      en: "Will submit to Zumi Mall for review (~24h).",
      zh: "视频将提交到 Zumi Mall 等待审核（约 24 小时）。",
    },
  },
  {
    id: "news",
    icon: "📰",
    name: { en: "News", zh: "新闻" },
    subtitle: { en: "News (review)", zh: "资讯频道（需审核）" },
    review: {
      en: "Will submit to News for review (~24h).",
      zh: "视频将提交到新闻频道等待审核（约 24 小时）。",
    },
  },
  {
    id: "more_platforms",
    icon: "📡",
    name: { en: "More Platforms", zh: "更多平台" },
    subtitle: { en: "Share to YouTube / TikTok / IG ...", zh: "分发到 YouTube / TikTok / IG 等" },
  },
] as const;

export type OwnChannel = Exclude<(typeof PUBLISH_CHANNELS)[number], { id: "more_platforms" }>;
