import type { Text } from "@/core/language/text";

export const texts = {
  configNote: {
    en: "Editing requires Admin mode + a reason (≥5 chars). All changes are audited.",
    zh: "改值需进入 Admin 模式 + 写明修改原因（≥5 字），所有改动写入审计日志。",
  },
  dualSig: { en: "Dual-sig", zh: "双签" },
  editConfig: { en: "Edit config", zh: "编辑配置" },
  reason: { en: "Reason (required, ≥5 chars)", zh: "修改原因（必填，≥5 字）" },
  reasonExample: { en: "e.g. lower cap per Nov ops review", zh: "例如：根据 11 月运营会决议下调 cap" },
  reasonTooShort: { en: "Reason must be ≥5 chars", zh: "请填写修改原因（≥5 字）" },
  valueMissing: { en: "Enter new value", zh: "请输入新值" },
  invalidNumber: { en: "Invalid number", zh: "请输入合法数字" },
  invalidJson: { en: "Invalid JSON", zh: "JSON 格式错误" },
  sharesTogether: {
    en: "The profit shares must add up to 1. Change them together in Finance & Wallet › Ratios §2.",
    zh: "利润分配比例之和必须为 1，请在「财务与钱包 › 比例配置 §2」中一起修改。",
  },
  saveFailed: { en: "Save failed", zh: "保存失败" },
};

export const CATEGORY_LABELS: Partial<Record<string, Text>> = {
  account: { en: "Account", zh: "账户" },
  ads: { en: "Ads", zh: "广告" },
  app_release: { en: "App Release", zh: "App 发版" },
  asset: { en: "Asset", zh: "资产" },
  auction: { en: "Auction", zh: "拍卖" },
  hcv: { en: "HCV", zh: "高净值" },
  holding_fee: { en: "Holding Fee", zh: "养号费" },
  kyc: { en: "KYC", zh: "KYC" },
  livestream: { en: "Livestream", zh: "直播" },
  marketplace: { en: "Marketplace", zh: "二级市场" },
  meeting_billing: { en: "Meeting Billing", zh: "会议计费" },
  points: { en: "Points", zh: "积分" },
  referral: { en: "Referral", zh: "邀请" },
  risk: { en: "Risk", zh: "反作弊" },
  valuation: { en: "Valuation", zh: "号码评分" },
  wallet: { en: "Wallet / Quon", zh: "钱包 / Quon" },
};

export const adTexts = {
  title: { en: "Ads / Points Rules", zh: "广告 / 积分 规则" },
  note: {
    en: "Edits trigger 3-step confirm + audit log. Effective platform-wide within 5 minutes.",
    zh: "修改任一参数会触发三步确认 + 审计日志,5 分钟内全平台生效。",
  },
  onlyReferral: {
    en: "So far, only the referral rewards have an effect.",
    zh: "目前仅「邀请奖励」会生效",
  },
  base: { en: "Base Ads Params", zh: "基础广告参数" },
  multiplier: { en: "Streak Multipliers", zh: "连续活跃倍率" },
  referral: { en: "Referral Rewards", zh: "邀请奖励" },
  points: { en: "Points & Exchange", zh: "积分与兑换" },
  none: { en: "No rows", zh: "暂无配置" },
  edit: { en: "Edit", zh: "修改" },
  confirm: { en: "Confirm", zh: "✅ 确认执行" },
  invalidNumber: { en: "Invalid number", zh: "请输入有效数字" },
};

export const pricingTexts = {
  title: { en: "Pricing & Promotions", zh: "各种收费与优惠中心" },
  note: {
    en: "Read-only grouped view. Edit in Config Center.",
    zh: "按业务维度分组只读展示。具体编辑请进 Config 中心。",
  },
  meeting: { en: "Meeting & Call", zh: "会议/通话计费" },
  numbers: { en: "Number Market", zh: "号码市场" },
  kyc: { en: "KYC Fees", zh: "KYC 费用" },
  live: { en: "Livestream", zh: "直播抽成" },
  referral: { en: "Referral Reward", zh: "邀请奖励" },
  other: { en: "Other Pricing", zh: "其他价格" },
  emptyGroup: { en: "No config", zh: "暂无配置" },
  none: { en: "No pricing config", zh: "暂无价格配置" },
};

export const releaseTexts = {
  title: { en: "App Release Status", zh: "App 发版状态" },
  localDownload: { en: "Local download", zh: "本地下载" },
  globalDownload: { en: "Global local download", zh: "全局本地下载开关" },
  enabled: { en: "Enabled", zh: "已开启" },
  disabled: { en: "Disabled", zh: "已关闭" },
  fullRelease: { en: "Full Release Management", zh: "完整发版管理" },
  fullReleasePlan: {
    en: "Phase 2 · Upload / rollback / channel toggle",
    zh: "Phase 2 上线 · 包版本上传 / 一键回滚 / 渠道开关",
  },
};
