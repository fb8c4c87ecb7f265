/**
 * Holds the English and Chinese wording of the legal agreements panel and the labels of its tabs.
 * The entries lastInForce, saleStops and switchOff belong together: they are the title,
 * description and confirm label of the question asked before the last version is switched off.
 */
export const texts = {
  title: { en: "Legal Agreements", zh: "法律协议" },
  note: { en: "Manage agreement versions and view acceptance records", zh: "管理用户协议版本与查看同意记录" },
  none: { en: "No agreements", zh: "暂无协议" },
  enabled: { en: "Enabled", zh: "启用中" },
  key: { en: "Key", zh: "标识" },
  effective: { en: "Effective", zh: "生效" },
  acceptedBy: { en: "Accepted by", zh: "已同意人数" },
  preview: { en: "Preview", zh: "预览" },
  rollout: {
    en: "Insert new versions via DB migration. Toggle enabled to roll out — users must re-accept before their next action.",
    zh: "新版本协议通过数据库迁移导入。导入后切换启用，旧版用户下次操作前需重新同意。",
  },
  lastInForce: { en: "Switch off the last version?", zh: "停用最后一个版本？" },
  saleStops: {
    en: "Nobody can buy Quon until a version of this agreement is switched on again.",
    zh: "重新启用任一版本之前，所有用户都无法购买 Quon。",
  },
  switchOff: { en: "Switch off", zh: "停用" },
  noAcceptances: { en: "No acceptance records", zh: "暂无同意记录" },
};

/**
 * The keys match those of the panels object that LegalAgreementsPanel passes to SubTabs beside
 * these labels.
 */
export const LEGAL_TABS = {
  versions: { en: "Versions", zh: "协议版本" },
  acceptances: { en: "Acceptances", zh: "同意统计" },
};
