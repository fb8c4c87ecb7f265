import { tradeRefusals } from "@/numbers/listings/refusals";

export const NUMBER_ASSET_TABS = {
  tiers: { en: "Tiers", zh: "Tier 配置" },
  scoring: { en: "Scoring", zh: "评分参数" },
  pool: { en: "Pool", zh: "储备池" },
  auction: { en: "Auctions", zh: "拍卖审批" },
  holders: { en: "Holders", zh: "持有人管理" },
  risk: { en: "Risk", zh: "风控监控" },
};

export const tierTexts = {
  note: { en: "9-tier pricing, KYC and auction rules", zh: "9 级号码定价、KYC 与拍卖规则" },
  none: { en: "No tiers", zh: "暂无等级" },
  basePrice: { en: "Base USD", zh: "起拍价 USD" },
  pricesStay: {
    en: "Numbers that are already on sale keep their price.",
    zh: "已上架的号码价格不变",
  },
  kycLevel: { en: "KYC Level", zh: "KYC 等级" },
  auctionOnly: { en: "Auction only", zh: "仅限拍卖" },
  quonEligible: { en: "Quon eligible", zh: "支持 Quon 折扣" },
};

export const scoringTexts = {
  weights: { en: "5-Dim Weights", zh: "5 维度权重" },
  tier: { en: "Tier Multipliers", zh: "等级倍数" },
  culture: { en: "Culture Coefficients (JSON)", zh: "文化系数表（JSON）" },
  cultureHint: {
    en: "Per-digit & sequence weights (e.g. 888, 520)",
    zh: "按数字 0-9 与吉祥序列（如 888 / 520 / 1314）配置权重",
  },
  saveCulture: { en: "Save Culture", zh: "保存文化系数" },
  cultureSaved: { en: "Culture coefficients saved", zh: "文化系数已保存" },
  badJson: { en: "Bad JSON", zh: "JSON 格式错误" },
};

export const poolTexts = {
  search: { en: "Search number...", zh: "搜索号码..." },
  allTiers: { en: "All tiers", zh: "全部等级" },
  count: (n: number) => ({ en: `${n} reserved numbers`, zh: `共 ${n} 个储备号码` }),
  none: { en: "Empty", zh: "无储备号码" },
  sell: { en: "Sell", zh: "直售" },
  auction: { en: "Auction", zh: "拍卖" },
  listed: (number: string, price: number) => ({
    en: `Listed ${number} at $${price}`,
    zh: `${number} 已直售挂牌 $${price}`,
  }),
};

export const auctionTexts = {
  new: { en: "New Auction", zh: "发起新拍卖" },
  number: { en: "Zumi number", zh: "Zumi 号码" },
  tier: { en: "Tier", zh: "等级" },
  price: { en: "Start USD", zh: "起拍 USD" },
  hours: { en: "Hours", zh: "时长(h)" },
  judicial: { en: "Judicial (special)", zh: "司法拍卖（special）" },
  notes: { en: "Notes (optional)", zh: "备注（可选）" },
  submit: { en: "Submit", zh: "确认发起" },
  numberRequired: { en: "Number required", zh: "号码必填" },
  created: { en: "Auction created", zh: "拍卖已发起" },
  heading: { en: "Auctions", zh: "拍卖" },
  none: { en: "Empty", zh: "无拍卖记录" },
  cancel: { en: "Cancel", zh: "撤销" },
  confirmCancel: { en: "Cancel this auction?", zh: "撤销该拍卖？" },
  cancelNow: { en: "Cancel the auction", zh: "撤销拍卖" },
  keep: { en: "Keep it", zh: "保留" },
  cancelled: { en: "Cancelled", zh: "已撤销" },
  heldUp: {
    en: "⚠️ Over, but its winner is frozen. It ends once that is lifted, or you cancel it.",
    zh: "⚠️ 已到期，但中标者被冻结。解冻后拍卖才会结束，也可撤销拍卖。",
  },
};

export const holderTexts = {
  search: { en: "Enter Zumi number...", zh: "输入 Zumi 号码..." },
  find: { en: "Search", zh: "查询" },
  notFound: { en: "Not found", zh: "用户未找到" },
  frozen: { en: "🚫 Trade frozen", zh: "🚫 已封禁交易" },
  forGood: { en: "(perm)", zh: "（永久）" },
  freeze30: { en: "Freeze 30d", zh: "冻结 30 天" },
  freezeForGood: { en: "Permanent", zh: "永久封禁" },
  reason: { en: "Freeze reason?", zh: "封禁原因？" },
  onlyNumbers: {
    en: "This stops only number trading, not the user's wallet, shop or account.",
    zh: "仅停止号码交易，不影响该用户的钱包、店铺和账号",
  },
  didFreeze: { en: "Trade frozen", zh: "已封禁交易" },
  holdings: (n: number) => ({ en: `Holdings (${n})`, zh: `持有号码（${n}）` }),
  noHoldings: { en: "None", zh: "无持有" },
  history: { en: "Freeze History", zh: "封禁记录" },
  lift: { en: "Lift", zh: "解除" },
  didLift: { en: "Lifted", zh: "已解除" },
  lifted: { en: "lifted", zh: "已解除" },
  expired: { en: "expired", zh: "已过期" },
};

export const riskTexts = {
  view: { en: "View", zh: "视图" },
  abuse: { en: "Anti-Abuse", zh: "反作弊日志" },
  reviews: { en: "KYC Review", zh: "KYC 审核" },
  noEvents: { en: "Empty", zh: "无记录" },
  noReviews: { en: "Empty", zh: "无待审" },
  document: { en: "View document", zh: "查看证件" },
  approve: { en: "Approve", zh: "通过" },
  escalate: { en: "Escalate", zh: "升级" },
  notes: { en: "Review notes?", zh: "审核备注？" },
  nobodyTold: {
    en: "Nobody is notified, and the console can't decide it afterwards. Tell whoever is to decide it.",
    zh: "系统不会通知任何人，之后也无法在后台处理。请自行告知负责处理的同事",
  },
  resolved: { en: "Resolved", zh: "已处理" },
};

export const refusals = {
  ...tradeRefusals,
  price_required: { en: "The price must be above 0.", zh: "价格必须大于 0" },
  invalid_duration: {
    en: "The duration must be above 0 and at most a year.",
    zh: "时长必须大于 0，且不超过一年",
  },
  benefit_number: { en: "This is a user's benefit number.", zh: "该号码是某位用户的权益号" },
  number_is_held: {
    en: "A user holds this number. Only a judicial auction can take it.",
    zh: "该号码已有持有人，只能司法拍卖",
  },
  reserved_segment: {
    en: "Numbers that begin with 0088 are the platform's own.",
    zh: "0088 段为平台自有号码",
  },
  not_reserved: { en: "This number is no longer reserved.", zh: "该号码已不在储备池中" },
  invalid_number: { en: "This number is invalid or cannot be sold.", zh: "该号码无效或不可出售" },
};
