/**
 * Bilingual wording for the philosophy page. Besides single entries it holds two lists, the nevers
 * and the steps, which the page draws in the order given here.
 */
export const textRule = "zhAndTw";

/**
 * Each `needs` opens with its own colon because the page sets it right after the rung, giving
 * "Associate: grow 100 active first-tier members". The 100 and the 15 are plain words here, not
 * read from the backend; the VIP page's principle text repeats them, so a changed requirement must
 * be edited in both places and in both languages. Steps run from the lowest rung up.
 */
export const texts = {
  title: { en: "VIP Philosophy", zh: "VIP 哲学" },
  anchor: {
    en: "The Zumi VIP system is the trust anchor of the platform's ecosystem. It is neither a paid membership nor a subscription, but a long-term reward for real contributors.",
    zh: "Zumi VIP 体系是平台生态的信任基石。它不是付费会员，也不是订阅服务，而是对真实贡献者的长期回报。",
  },
  threeNevers: { en: "Three Nevers", zh: "三不原则" },
  nevers: [
    { en: "Never for sale: no amount of money buys a VIP level", zh: "不出售：再多的钱也买不到 VIP 等级" },
    { en: "Never transferable: VIP is bound to your contributions", zh: "不转让：VIP 与你的贡献绑定" },
    { en: "Never airdropped: must grow tier-by-tier from Associate", zh: "不空投：必须从准会员起逐级成长" },
  ],
  path: { en: "Progression Path", zh: "晋升路径" },
  steps: [
    {
      rung: { en: "Associate", zh: "准会员" },
      needs: { en: ": grow 100 active first-tier members", zh: "：培养 100 位第一商圈活跃成员" },
    },
    {
      rung: { en: "CV", zh: "CV" },
      needs: { en: ": 15 qualified referrals on top of Associate", zh: "：在准会员基础上培养 15 位合格推荐" },
    },
    {
      rung: { en: "V / V1 / V2 / V3", zh: "V / V1 / V2 / V3" },
      needs: { en: ": unlocked tier-by-tier, with global profit share", zh: "：逐级解锁，享有全球分润" },
    },
  ],
  why: { en: "Why we don't sell VIP", zh: "为什么不卖 VIP?" },
  because: {
    en: "A VIP that could be bought would turn the platform into an extraction machine, in which the rich buy seats and trust collapses. We keep VIP for those who grow the platform: a long-game choice that sets Zumi apart from traditional platforms.",
    zh: "如果 VIP 可以购买，平台就会沦为收割机器：有钱人买下席位，信任随之崩塌。我们把 VIP 留给真正让平台成长的人。这是着眼长远的选择，也是 Zumi 与传统平台的不同之处。",
  },
  footer: {
    en: "Zumi VIP Whitepaper v1.1 · Lock Rules v4.0",
    zh: "Zumi VIP Whitepaper v1.1 · 锁版规则 v4.0",
  },
};
