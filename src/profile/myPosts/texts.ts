/**
 * Holds the words of the posts page, its cards and the notification sheet, along with the option
 * lists that the page and the sheet turn into chips. The keys and codes in those lists are data,
 * and only the words beside them are free to change.
 */
export const textRule = "zhAndTw";

/**
 * The sheet finds its headings under window_code and frequency, so these keys must equal the field
 * names.
 */
export const texts = {
  title: { en: "My Posts", zh: "我发布的" },
  untitled: { en: "Untitled", zh: "未命名" },
  none: { en: "Nothing published yet", zh: "还没有发布过内容" },
  create: { en: "Create →", zh: "去发布 →" },
  bell: { en: "View-count notifications", zh: "浏览通知设置" },
  bellHint: { en: "Notify me of viewer counts via My AI", zh: "让 My AI 通知我访客数" },
  sheetTitle: { en: "My AI View Notifications", zh: "My AI 浏览通知" },
  sheetNote: {
    en: "When on, My AI will message you with new viewer counts for this post.",
    zh: "开启后，My AI 会在聊天里告诉你这件作品有多少新访客。",
  },
  notifyMe: { en: "Let My AI notify me", zh: "让 My AI 通知我" },
  expires: (date: string) => ({ en: `Expires: ${date}`, zh: `到期：${date}` }),
  defaults: { en: "Default: 1 day / daily digest", zh: "默认 1 天 / 每天汇总" },
  window_code: { en: "Tracking window", zh: "追踪周期" },
  frequency: { en: "Notification frequency", zh: "通知频率" },
  done: { en: "Done", zh: "完成" },
  enabled: { en: "View notifications enabled 🔔", zh: "已开启 My AI 浏览通知 🔔" },
  disabled: { en: "Notifications off", zh: "已关闭通知" },
};

/**
 * A key goes into the address and the query. "blog" is read as "article", so both tabs list the
 * same posts.
 */
export const myPostsTypeFilters = [
  { key: "all", en: "All", zh: "全部" },
  { key: "video", en: "Video", zh: "短视频" },
  { key: "article", en: "Article", zh: "文章" },
  { key: "moment", en: "Moment", zh: "时光" },
  { key: "product", en: "Product", zh: "新品" },
  { key: "news", en: "News", zh: "新闻" },
  { key: "blog", en: "Blog", zh: "博客" },
];

/**
 * The code is stored as window_code; "1d" is preselected without a subscription.
 */
export const viewNotifyWindows = [
  { code: "1d", en: "1 day", zh: "1 天" },
  { code: "1w", en: "1 week", zh: "1 周" },
  { code: "1m", en: "1 month", zh: "1 个月" },
  { code: "3m", en: "3 months", zh: "3 个月" },
  { code: "6m", en: "6 months", zh: "6 个月" },
  { code: "1y", en: "1 year", zh: "1 年" },
];

export const viewNotifyFrequencies = [
  { code: "hourly", en: "Hourly", zh: "每小时" },
  { code: "daily", en: "Daily", zh: "每天" },
  { code: "on_expire", en: "On expiry", zh: "仅到期时" },
];
