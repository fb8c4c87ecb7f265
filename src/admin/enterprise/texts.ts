/*
 * Holds the English and Chinese wording of the enterprise console: one table for its labels and
 * messages and one for the titles of its panels. Entries are plain pairs of en and zh, except
 * module, which builds its pair from another text.
 */
import type { Text } from "@/core/language/text";

export const textRule = "translated";

export const texts = {
  title: { en: "Organization Admin", zh: "机构管理后台" },
  denied: { en: "Access denied", zh: "无权访问" },
  adminsOnly: { en: "Org admins only", zh: "仅机构管理员可进入此页面" },
  back: { en: "Back", zh: "返回" },
  arena: { en: "Arena", zh: "赛事" },
  pendingMark: { en: "pending", zh: "审核中" },
  add: { en: "Add", zh: "添加业务" },
  knowledge: { en: "Knowledge", zh: "知识库" },
  partners: { en: "Partners", zh: "外部合作方" },
  legal: { en: "Legal", zh: "法务与合规" },
  viewAndManage: { en: "View & manage", zh: "查看与管理" },

  // Only the Chinese gains a suffix: given Mall and 商城, the result is Mall and 商城模块.
  module: ({ en, zh }: Text) => ({ en, zh: `${zh}模块` }),
  comingSoon: { en: "This business module is coming soon. Stay tuned.", zh: "该业务模块即将上线，敬请期待" },
  pending: { en: "Pending approval. Platform admins will review.", zh: "申请审核中，平台审批通过后即可使用" },
  notActivated: {
    en: 'Not activated. Tap "Add" to submit a request.',
    zh: "未启用，点击「添加业务」提交申请",
  },
  request: { en: "Request", zh: "申请启用" },

  addTitle: { en: "Add Business Module", zh: "添加业务模块" },
  addNote: {
    en: "Pick a module to request. The platform will review your request before activation.",
    zh: "选择要申请开通的业务模块。提交后平台审核通过即可启用。",
  },
  noneLeft: { en: "No more modules available to request.", zh: "已无可申请的业务模块" },
  submit: { en: "Submit", zh: "提交申请" },
  submitting: { en: "Submitting…", zh: "提交中…" },
  submitted: { en: "Submitted. Platform will review.", zh: "已提交申请，平台审核后启用" },
  submitFailed: { en: "Submit failed", zh: "提交失败" },
};

/**
 * OrgAdminPanelPage passes this table to PanelPage as its titles. The keys knowledge, partners and
 * legal also occur in texts with shorter English wording, so a change to one table does not reach
 * the other.
 */
export const ENTERPRISE_PANEL_TITLES = {
  knowledge: { en: "Enterprise Knowledge", zh: "企业知识库" },
  business: { en: "Business Splits", zh: "业务方分成" },
  partners: { en: "External Partners", zh: "外部合作方" },
  apps: { en: "Apps Hub", zh: "Apps Hub" },
  announcements: { en: "Announcements", zh: "公告与营销" },
  legal: { en: "Legal & Compliance", zh: "法务与合规" },
};
