/**
 * Holds the English and Chinese wording for the apps hub and the business module approvals, as
 * pairs from which a reader's language is picked.
 */
export const texts = {
  hubTitle: { en: "Apps Hub Overview", zh: "Apps Hub 业务总览" },
  hubNote: { en: "9 apps overview. Click to jump.", zh: "9 个 app 的后台分布与业务量。点击卡片跳转。" },
  // The count goes into both languages, so items(3) gives "3 items" and "3 条".
  items: (n: number) => ({ en: `${n} items`, zh: `${n} 条` }),
  pageantEvents: { en: "Pageant events", zh: "赛事管理" },
  approvalsTitle: { en: "Business Module Approvals", zh: "业务模块审批" },
  noRequests: { en: "No pending business module requests.", zh: "暂无待审批的业务模块申请" },
  unnamed: { en: "Unnamed enterprise", zh: "未命名企业" },
  approved: { en: "Approved", zh: "已批准启用" },
  actionFailed: { en: "Action failed", zh: "操作失败" },
};
