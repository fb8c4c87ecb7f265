/*
 * Bilingual wording shared by the VIP page and its cards; the philosophy page borrows the
 * principle's title too. No text rule is exported here, so the components choose one themselves or
 * call `useText` without one.
 */
import type { Text } from "@/core/language/text";

export const texts = {
  title: { en: "Zumi VIP Membership", zh: "Zumi VIP 会员" },
  principle: { en: "VIP is earned, never purchased", zh: "VIP 仅能自然产生 · 不可购买" },
  principleDetail: {
    en: "VIP status is earned by growing your circle: 100 active first-tier members → Associate, 15 qualified referrals → CV, and onward. Any 'buy VIP' path violates the Whitepaper and is permanently disabled.",
    zh: "VIP 身份来自商圈的成长：100 位第一商圈活跃成员 → 准会员，15 位合格推荐 → CV，依此类推。任何「购买 VIP」的途径都违反白皮书，已永久关闭。",
  },
  learnPhilosophy: { en: "Learn the VIP philosophy →", zh: "了解 VIP 哲学 →" },
  myStatus: { en: "My VIP status · Authorize", zh: "我的 VIP 状态 · 授权" },
  myStatusDetail: {
    en: "View pseudo-VIP progress / authorize protégés",
    zh: "查看准 VIP 进度 / 授权 15 位下级",
  },
  current: { en: "Current", zh: "当前" },
  // Takes the rung's whole pair and not a translated string, so that each language names the rung
  // in its own words: Associate gives "Progress to Associate:" and "升级到准会员:".
  progressTo: (rung: Text) => ({ en: `Progress to ${rung.en}:`, zh: `升级到${rung.zh}:` }),
  // Expects a count above zero; the caller switches to `qualified` once nothing is lacking.
  more: (count: number) => ({ en: `${count} more`, zh: `还需 ${count}人` }),
  qualified: { en: "✅ Qualified!", zh: "✅ 已达资格!" },
  highest: { en: "🏆 Highest level reached!", zh: "🏆 已达最高等级!" },
  profitShare: { en: "Profit Share", zh: "全球分润" },
  slots: { en: "Slots", zh: "名额" },
  currentTier: { en: "✓ Current tier", zh: "✓ 当前等级" },
  earned: { en: "Earned via your circle", zh: "通过培养下级自然产生" },
  footer: { en: "Zumi VIP ✦ Global Profit Sharing Ecosystem", zh: "Zumi VIP ✦ 全球分润生态" },
};
