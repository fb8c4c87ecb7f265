export const texts = {
  contestRevenue: { en: "Section 1 — Contest Vote Revenue", zh: "Section 1 — 赛事投票收入分配" },
  adjustable: { en: "Layer 1 adjustable · per contest", zh: "Layer 1 可调 · 每场赛事独立设置" },
  paysNobody: {
    en: "Nobody is paid by these figures. Settle with each party yourself.",
    zh: "系统不会按此比例付款，请自行与各方结算",
  },
  settlementId: { en: "Zumi ID (settlement)", zh: "Zumi ID (结算账户)" },
  pool: { en: "Zumi Ecosystem Pool (auto)", zh: "进入Zumi生态 (自动)" },
  wrongTotal: { en: "Total must equal 100%", zh: "总计必须等于 100%" },
  ecosystem: { en: "Section 2 — Zumi Ecosystem Distribution", zh: "Section 2 — Zumi 生态分配" },
  fixed: { en: "Fixed / Not adjustable", zh: "固定不可调" },
  entersPool: (pool: number) => ({
    en: `${pool}% of contest vote revenue enters this pool, distributed as:`,
    zh: `赛事投票收入的 ${pool}% 进入此池，按以下固定比例分配：`,
  }),
  vipCaps: { en: "VIP Level Caps", zh: "VIP 等级上限" },
};

export const PARTIES = [
  { key: "operating_costs", account: null, en: "Operating Costs", zh: "项目运行费用" },
  { key: "contest_owner", account: "owner_zumi_id", en: "Contest Owner", zh: "赛事所有人" },
  { key: "organizer", account: "organizer_zumi_id", en: "Organizer", zh: "举办机构" },
  { key: "prize_sponsor", account: "sponsor_zumi_id", en: "Prize Sponsor", zh: "奖品公司" },
] as const;

/** Only shown: nothing pays out by these figures. */
export const ECOSYSTEM_DISTRIBUTION = [
  { share: 38, en: "Circle Share (B 1st: 30% | C 2nd: 8%)", zh: "商圈分润 B 第一商圈: 30% | C 第二商圈: 8%" },
  { share: 34, en: "Zumi Platform Asset Pool", zh: "Zumi平台资产池" },
  { share: 10, en: "Consumer Rewards (Token)", zh: "消费者奖励 (Token)" },
  { share: 9, en: "VIP Global Pool (V3/V2/V1/VIP)", zh: "VIP全球分润池 (V3/V2/V1/VIP)" },
  { share: 4, en: "Major Contribution Pool", zh: "重大贡献池" },
  { share: 2, en: "Charity Fund", zh: "慈善基金" },
  { share: 2, en: "Platform Maintenance", zh: "平台维护" },
  { share: 1, en: "National Divisions", zh: "国家分部" },
];

export const VIP_LEVEL_CAPS = { V3: 50, V2: 750, V1: 11_250, VIP: 168_750 };
