import { paymentRefusals } from "@/core/deeds/texts";

export const textRule = "zhAndTw";

export const AUTHORIZATION_DIALOG_TEXTS = {
  title: { en: "Set My AI authorization", zh: "设置 My AI 授权" },
  desc: {
    en: "AI executes within the caps and scope below; you can revoke anytime.",
    zh: "AI 在以下额度和范围内自动执行,你随时可撤销",
  },
  activeBanner: {
    en: "You have an active authorization. Submitting will replace it (the old one is revoked immediately).",
    zh: "您当前有一条活跃授权,提交将替换它(旧授权立即失效)",
  },
  capsHeader: { en: "Execution caps (Quon)", zh: "执行额度 (Quon)" },
  perCall: { en: "Per-call cap", zh: "单笔上限" },
  daily: { en: "Daily cap", zh: "每日上限" },
  monthly: { en: "Monthly cap", zh: "每月上限" },
  capsHint: { en: "Set at least one non-zero cap", zh: "至少设置一个非零额度" },
  assetsHeader: { en: "Asset scope", zh: "资产范围" },
  assetsQuon: { en: "Quon (required this phase)", zh: "Quon(本批必选)" },
  assetsLocked: { en: "(V1.2+)", zh: "(V1.2+ 开放)" },
  appsHeader: { en: "App scope", zh: "应用范围" },
  appsAll: { en: "All apps (*)", zh: "全部应用 (*)" },
  appsAllHint: { en: "Authorize AI to use every Apps Hub app", zh: "授权 AI 使用 Apps Hub 全部应用" },
  appsPick: { en: "Or pick specific apps", zh: "或选择特定应用" },
  highRisk: { en: "High risk", zh: "高风险" },
  riskHeader: { en: "Risk level", zh: "风险等级" },
  riskConservative: { en: "Conservative", zh: "保守" },
  riskNeutral: { en: "Neutral", zh: "中性" },
  riskAggressive: { en: "Aggressive", zh: "激进" },
  riskConservativeDesc: {
    en: "High-risk apps disabled; small, cautious executions.",
    zh: "禁用高风险应用,小额谨慎执行",
  },
  riskNeutralDesc: { en: "Balanced risk and reward; recommended.", zh: "平衡风险与收益,默认推荐" },
  riskAggressiveDesc: {
    en: "High-risk operations allowed; you bear the outcome.",
    zh: "允许高风险操作,自担后果",
  },
  circuitHeader: { en: "Circuit breaker", zh: "熔断设置" },
  stopLoss: { en: "Cumulative-loss threshold", zh: "循环亏损熔断阈值" },
  autoHalt: { en: "Auto-pause when loss reaches threshold", zh: "亏损达阈值时自动暂停" },
  autoHaltHint: {
    en: "AI execution auto-pauses when cumulative loss hits this percent.",
    zh: "累计亏损达此百分比时自动暂停 AI 执行",
  },
  haltOnlyNoted: {
    en: "⚠️ For now this is only noted: no loss pauses My AI yet. The caps above do hold.",
    zh: "⚠️ 目前仅作登记，亏损还不会自动暂停 My AI。以上额度仍然有效。",
  },
  cancel: { en: "Cancel", zh: "取消" },
  submit: { en: "Submit authorization", zh: "提交授权" },
  submitReplace: { en: "Replace authorization", zh: "替换授权" },
  submitting: { en: "Submitting…", zh: "提交中…" },
  errCapsZero: { en: "Set at least one non-zero cap", zh: "至少设置一个非零额度" },
  errEmptyScope: { en: "Pick at least one app scope", zh: "至少选择一个应用范围" },
  errConservativeHighRisk: {
    en: "Conservative level cannot enable high-risk apps. Raise risk level or remove them.",
    zh: "保守级别不可启用高风险应用,请提升风险等级或取消相关应用",
  },
  okCreated: { en: "Authorization active", zh: "授权已生效" },
  okReplaced: { en: "Authorization updated (previous revoked)", zh: "授权已更新(替换原授权)" },
  contractRequired: { en: "Please sign the contract first", zh: "请先签署合约" },
  needSignFirst: {
    en: "You must sign the My AI risk self-bearing contract before submitting.",
    zh: "提交前需签署 My AI 风险自担合约",
  },
  failed: { en: "Failed", zh: "授权失败" },
  networkError: { en: "Network error", zh: "网络错误" },
};

const texts = AUTHORIZATION_DIALOG_TEXTS;

export const RISK_LEVEL_TEXTS = {
  conservative: { label: texts.riskConservative, description: texts.riskConservativeDesc },
  neutral: { label: texts.riskNeutral, description: texts.riskNeutralDesc },
  aggressive: { label: texts.riskAggressive, description: texts.riskAggressiveDesc },
};

export const refusals = {
  ai_wallet_killed: paymentRefusals.ai_wallet_killed,
  all_caps_zero: AUTHORIZATION_DIALOG_TEXTS.errCapsZero,
  empty_scope: AUTHORIZATION_DIALOG_TEXTS.errEmptyScope,
  conservative_high_risk: {
    en: "Conservative level cannot enable high-risk apps",
    zh: "保守级别不可启用高风险应用",
  },
  cap_above_maximum: {
    en: "A cap is above the allowed maximum. Lower it.",
    zh: "额度超过允许的最大值，请调低",
  },
};
