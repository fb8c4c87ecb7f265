/**
 * Lists the places a short video can go to and picks those that suit the user's region. The region
 * is guessed from the device's time zone and language, and the filter then keeps the targets of
 * that region and those meant for all.
 */
export type Region = "cn" | "global";

export interface ShareTarget {
  /**
   * Kept in the user's choices, compared with the posting service's platform ids and written to
   * the output rows, so changing one affects all three.
   */
  id: string;
  name: string;
  icon: string;
  /** How the device serves it, unless the posting service does. */
  type: "internal" | "web_share" | "clipboard";
  region: Region | "all";
}

export const ONE_TAP_SHARE_TARGETS: ShareTarget[] = [
  { id: "zumi", name: "Zumi Chat", icon: "💬", type: "internal", region: "all" },
  { id: "whatsapp", name: "WhatsApp", icon: "💚", type: "web_share", region: "all" },
  { id: "facebook", name: "Facebook", icon: "📘", type: "web_share", region: "global" },
  { id: "twitter", name: "X", icon: "⚡", type: "web_share", region: "global" },
  { id: "threads", name: "Threads", icon: "🧵", type: "web_share", region: "global" },
  { id: "telegram", name: "Telegram", icon: "✈️", type: "web_share", region: "global" },
];

/**
 * No entry here is meant for all regions, so the lists do not overlap: six for cn and three for
 * global.
 */
export const MANUAL_SHARE_TARGETS: ShareTarget[] = [
  { id: "wechat_moments", name: "微信朋友圈", icon: "💚", type: "clipboard", region: "cn" },
  { id: "wechat_friends", name: "微信好友", icon: "💚", type: "clipboard", region: "cn" },
  { id: "weibo", name: "微博", icon: "🟠", type: "clipboard", region: "cn" },
  { id: "douyin", name: "抖音", icon: "🎵", type: "clipboard", region: "cn" },
  { id: "xiaohongshu", name: "小红书", icon: "📕", type: "clipboard", region: "cn" },
  { id: "qq", name: "QQ", icon: "🐧", type: "clipboard", region: "cn" },
  { id: "instagram", name: "Instagram", icon: "📷", type: "clipboard", region: "global" },
  { id: "tiktok", name: "TikTok", icon: "🎬", type: "clipboard", region: "global" },
  { id: "youtube", name: "YouTube Shorts", icon: "📺", type: "clipboard", region: "global" },
];

export const filterTargetsByRegion = (targets: ShareTarget[], region: Region) =>
  targets.filter((target) => target.region === "all" || target.region === region);

/**
 * Either sign is enough: Asia/Shanghai with en gives cn, and so does Europe/Paris with zh-CN.
 * Europe/Paris with zh-TW gives global, since the language has to be plain zh or begin with zh-cn.
 */
export function detectShareRegion(): Region {
  const { timeZone } = Intl.DateTimeFormat().resolvedOptions();
  const inChina = /Shanghai|Chongqing|Urumqi|Harbin|Hong_Kong|Macau|Taipei/i.test(timeZone);
  return inChina || /^zh(-cn|$)/i.test(navigator.language) ? "cn" : "global";
}
