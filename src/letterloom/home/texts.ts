/*
 * Supplies the wording of the mail home page, in both languages: the invitation to connect, the
 * inbox with its figures, and the developer's simulated mail. The failures of a consent stand
 * apart in a map, because they are looked up by a value from the address. That value can be
 * anything, so a lookup may find nothing; useConsentResult then shows no toast. Success has no
 * entry there, as "ok" is handled separately and uses the connected text.
 */
import type { Text } from "@/core/language/text";

/**
 * The number 50 in newestOnly is written out in both languages and must match LISTED_THREADS,
 * which sets how many threads are read and when this note appears. The sampleSummary text is not
 * just shown: it is stored as the summary of the simulated mail.
 */
export const texts = {
  subtitle: { en: "Your letterloom", zh: "你的Letterloom" },
  refresh: { en: "Refresh", zh: "刷新" },
  connected: { en: "Gmail connected ✓", zh: "Gmail 已绑定 ✓" },

  introTitle: { en: "Connect your inbox", zh: "连接你的邮箱" },
  intro: {
    en: "AI reads, classifies and drafts replies for you",
    zh: "开启Letterloom，AI 帮你看 / 分类 / 起草回复",
  },
  classification: { en: "Smart Classification", zh: "智能分类" },
  classificationNote: {
    en: "Auto-tag company / work / personal / notifications",
    zh: "自动区分公司 / 职业 / 私人 / 通知",
  },
  drafts: { en: "3-Option Drafts", zh: "3 选项回复" },
  draftsNote: { en: "AI drafts 3 reply options per email", zh: "每封邮件 AI 起草 3 种回复方向" },
  moat: { en: "Traffic Moat", zh: "流量护城河" },
  moatNote: { en: "Limits daily pings, respects your rules", zh: "每天最多提示 N 封，按你规则不打扰" },
  connect: { en: "Connect Gmail", zh: "连接 Gmail" },
  redirecting: { en: "Redirecting…", zh: "跳转中…" },
  connectionFailed: { en: "Connection failed", zh: "连接失败" },
  cannotStart: { en: "Failed to start OAuth", zh: "无法启动绑定流程" },

  unread: { en: "Unread", zh: "未读" },
  action: { en: "Action", zh: "需要看" },
  auto: { en: "Auto", zh: "已自动处理" },
  noMail: { en: "No mail yet — tap refresh", zh: "暂无邮件，点击右上刷新拉取" },
  newestOnly: {
    en: "These are your 50 newest emails. What you have not answered of the older ones is in Gmail.",
    zh: "这里只有最新的 50 封邮件。更早的邮件，包括尚未回复的，请在 Gmail 中查看。",
  },
  notSummarized: { en: "(not summarized)", zh: "（尚未总结）" },
  settings: { en: "Settings / Plan / Traffic Moat", zh: "邮箱设置 / 套餐 / 流量护城河" },

  simulate: { en: "Sim Email", zh: "模拟邮件" },
  simulated: { en: "Simulated", zh: "模拟完成" },
  sampleSummary: {
    en: "Maya wants lunch Wed, location set, take a look.",
    zh: "Maya想约你周三午餐，地点已定，看看吧。",
  },
};

/** By the `gmail` value with which a consent ends. */
export const CONSENT_FAILURES = new Map<string, Text>([
  ["error", { en: "Gmail auth failed", zh: "Gmail 授权失败" }],
  ["bad_state", { en: "Bad OAuth state", zh: "授权状态异常" }],
  ["not_configured", { en: "Gmail OAuth not configured", zh: "Gmail OAuth 未配置" }],
  ["token_failed", { en: "Token exchange failed", zh: "Token 交换失败" }],
  [
    "bound_elsewhere",
    {
      en: "Another Zumi account has connected this mailbox. Unbind it there first.",
      zh: "这个邮箱已绑定在另一个 Zumi 账号上，请先在那里解绑。",
    },
  ],
  [
    "rights_withheld",
    {
      en: "Not connected yet. Connect again, and tick both boxes on Google's page: reading and sending mail.",
      zh: "尚未绑定。请重新绑定，并在 Google 的页面上勾选读取邮件和发送邮件两项。",
    },
  ],
]);
