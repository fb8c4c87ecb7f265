/*
 * Holds the wording of the pages in this folder as `en`/`zh` pairs, which the components resolve
 * with `t` while drawing. Beside it stands a lookup from feature names in addresses to titles.
 */
import type { Text } from "@/core/language/text";

/**
 * `broadcastGroup` and `avatarMeeting` are spread as props in `FeaturePage`, so their three keys
 * can't be renamed on their own.
 */
export const texts = {
  comingSoon: { en: "Coming soon", zh: "即将推出" },
  polishing: {
    en: "We're polishing this feature, planned for Phase 2.",
    zh: "这个功能我们正在打磨,预计 Phase 2 上线。",
  },
  backToMessages: { en: "Back to Messages", zh: "回到消息列表" },
  tellMyAi: { en: "📩 Tell My AI what you need", zh: "📩 告诉 My AI 你想要的功能" },
  broadcastGroup: {
    title: { en: "Broadcast Group (5000)", zh: "大群组（5000人单向）" },
    heading: { en: "Broadcast Group (up to 5000, one-way)", zh: "大群组（5000人单向广播）" },
    description: {
      en: "Built for KOLs, instructors and announcement channels: only organizers can speak. Approval required.",
      zh: "适合 KOL、教程主播、公众号场景：仅组织者发言，成员只看不能回复。开通需平台审核。",
    },
  },
  avatarMeeting: {
    title: { en: "My AI Avatar Meeting", zh: "My AI 分身会议" },
    heading: { en: "My AI Avatar Meeting (up to 50)", zh: "My AI 分身会议（最多 50 人）" },
    description: {
      en: "Your AI avatar attends on your behalf and delivers a summary plus action items after the meeting.",
      zh: "本人不在场也能参会：你的 AI 分身代你出席，会后自动总结要点和待办发回给你。",
    },
  },
  platforms: {
    title: { en: "Connect Platforms", zh: "连接平台" },
    note: {
      en: "Connect your accounts to publish across platforms in one click.",
      zh: "连接你的账号,即可一键分发到多个平台。",
    },
    connected: { en: "Connected", zh: "已连接" },
    comingSoon: { en: "Coming Soon", zh: "即将上线" },
  },
};

/**
 * The key comes from the address and may be anything. A `Map` answers `undefined` to an unlisted
 * name, which `FeaturePage` relies on for its fallback; a plain object would find an inherited
 * member for `constructor`. The last two entries reuse the titles above, so the two can't drift
 * apart.
 */
export const FEATURE_PAGE_NAMES = new Map<string, Text>([
  ["short-video", { en: "Short Video", zh: "短视频" }],
  ["translation-group", { en: "Translation Group", zh: "翻译群" }],
  ["translation-call", { en: "Translation Call", zh: "翻译电话" }],
  ["video-conference", { en: "Video Conference", zh: "视频会议" }],
  ["translation-video-meeting", { en: "Translation Video Meeting", zh: "翻译视频会议" }],
  ["broadcast-group", texts.broadcastGroup.title],
  ["myai-meeting", texts.avatarMeeting.title],
]);
