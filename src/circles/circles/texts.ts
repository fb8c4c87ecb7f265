/**
 * Bilingual wording for the circle and team screens, held as pairs of English and Chinese. Entries
 * that carry a figure or a name are functions that return such a pair, so a caller fills in the
 * values first and then translates the result.
 */
export const textRule = "zhAndTw";

export const texts = {
  title: { en: "My Circle", zh: "我的商圈" },
  firstCircle: (count: number | string, percent: number | string) => ({
    en: `B · 1st Circle · ${count} · I earn ${percent}%`,
    zh: `B 第一商圈 · ${count}人 · 我拿 ${percent}%`,
  }),
  secondCircle: (count: number | string, percent: number | string) => ({
    en: `C · 2nd Circle · ${count} · I earn ${percent}%`,
    zh: `C 第二商圈 · ${count}人 · 我拿 ${percent}%`,
  }),
  ofWhat: {
    en: "Your percentages are of the ecosystem's part of what they spend, after the tax reserve, and not of the whole price. A product's page shows how large that part is.",
    zh: "比例按好友消费中归入生态的部分（扣除税务储备后）计算，而非全部价款。商品页会显示该部分所占比例。",
  },
  firstEmpty: { en: "Invite your first friend to open your circle!", zh: "邀请第一位好友，开启你的商圈！" },
  secondEmpty: {
    en: "When your friends invite others, they'll appear here",
    zh: "好友再邀请的人会出现在这里",
  },
  invite: { en: "Invite Friends", zh: "邀请好友" },
  unnamed: { en: "Zumi User", zh: "Zumi 用户" },
  // The name is inserted as given, so a fallback such as `unnamed` has to be chosen before the
  // call.
  via: (name: string) => ({ en: `via ${name}`, zh: `经由 ${name} 加入` }),

  pendingKyc: { en: "Pending KYC", zh: "待 KYC" },
  awaitingPurchase: { en: "Awaiting Purchase", zh: "待首购" },
  activated: { en: "✓ Activated", zh: "✓ 已激活" },
  expired: { en: "Expired", zh: "已过期" },
  revoked: { en: "Revoked", zh: "已撤销" },

  team: { en: "My Team", zh: "我的团队" },
  // Unlike `firstCircle`, this heading carries no head count.
  directTeam: (percent: number | string) => ({
    en: `B · 1st Circle · Direct · I earn ${percent}%`,
    zh: `B 第一商圈 · 直接邀请 · 我拿 ${percent}%`,
  }),
  indirectTeam: (percent: number | string) => ({
    en: `C · 2nd Circle · Indirect · I earn ${percent}%`,
    zh: `C 第二商圈 · 间接邀请 · 我拿 ${percent}%`,
  }),
  all: { en: "All", zh: "全部" },
  active: { en: "Active", zh: "已激活" },
  pending: { en: "Pending", zh: "待激活" },
  none: { en: "None", zh: "暂无" },
};
