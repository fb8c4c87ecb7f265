/**
 * Holds the bilingual wording of the rail and the submenu: their labels, a sentence builder for
 * submenu entries, and one help text per section.
 */
export const textRule = "zhAndTw";

export const texts = {
  sections: { en: "Main navigation", zh: "主导航" },
  resizeMenu: { en: "Menu width", zh: "菜单宽度" },
  // Takes labels that are already translated and puts the same two into both languages; only the
  // variant in the current language is meant to be shown. Wallet and Transfer give "Wallet →
  // Transfer: opens the Transfer page."
  itemHelp: (section: string, item: string) => ({
    en: `${section} → ${item}: opens the ${item} page.`,
    zh: `${section} → ${item}：点击进入「${item}」页面。`,
  }),
};

/**
 * Keyed by section key. The rail indexes it directly, without a fallback, so each section in the
 * tree needs an entry here.
 */
export const desktopNavHelpTexts = {
  home: {
    en: "Home: feed, notifications, invites and QR scan.",
    zh: "首页：浏览动态、通知、邀请好友与扫一扫。",
  },
  messages: {
    en: "Messages: all chats, new conversations, add friends, My AI chat.",
    zh: "消息：所有对话、发起新会话、加好友与 My AI 对话。",
  },
  create: {
    en: "Create: moments, videos, lives, blog, product and news.",
    zh: "创建：发布时光、视频、直播、博客、新品和新闻。",
  },
  apps: {
    en: "Apps hub: meetings, lives, classroom, market, letterloom, Arena, Mall…",
    zh: "应用：会议、直播、课堂、号码市场、Letterloom、Arena、Mall 等。",
  },
  profile: {
    en: "Profile: profile, avatar, VIP, circle, team, KYC and settings.",
    zh: "我的：个人主页、头像、VIP、圈子、团队、KYC、设置等。",
  },
  dial: {
    en: "Dial: opens the dialpad — normal / interpreter / clone calls.",
    zh: "拨号：弹出号码盘，支持普通通话/翻译通话/分身通话。",
  },
  meeting: {
    en: "Meetings: audio/video, avatar, large gathering and live translation.",
    zh: "会议：发起或加入音视频会议、分身会议、大型集会与直播翻译。",
  },
  wallet: {
    en: "Wallet: main/AI wallet, transfer, Quon recharge, history and points.",
    zh: "钱包:主钱包、AI 钱包、转账、Quon 充值、流水与积分明细。",
  },
  admin: {
    en: "Admin: personal / org / platform consoles, creations, nominations and Letterloom.",
    zh: "管理:个人/机构/平台管理控制台,创作、提名、封禁与Letterloom。",
  },
};
