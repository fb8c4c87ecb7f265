export const texts = {
  warning: {
    en: "Customer-support emergency tool only — NOT a pricing surface. VIP is earned via circle growth (Whitepaper v1.1); all manual changes are audit-logged.",
    zh: "此功能仅限客服紧急修复,不是定价工具。VIP 仅能通过培养下级自然产生(白皮书 v1.1),所有手动操作均记审计日志。",
  },
  level: { en: "Level", zh: "等级" },
  allLevels: { en: "All levels", zh: "全部等级" },
  search: { en: "Search Zumi number", zh: "搜 Zumi 号" },
  demotion: { en: "Warning", zh: "降级警告" },
  noUsers: { en: "No data", zh: "暂无数据" },
  history: { en: "Recent promotions", zh: "升降级历史" },
  noHistory: { en: "No records", zh: "暂无记录" },
};

export const VIP_TABS = {
  approval: { en: "Approval", zh: "推荐审批" },
  grant: { en: "Grant", zh: "手动授权" },
  users: { en: "Users", zh: "VIP 用户" },
  heads: { en: "Heads", zh: "国家负责人" },
  history: { en: "History", zh: "升降级" },
};

export const nominationTexts = {
  title: { en: "VIP Nominations Queue", zh: "VIP 推荐审批队列" },
  pending: (n: number) => ({ en: `(${n} pending)`, zh: `(${n} 待处理)` }),
  none: { en: "No pending nominations", zh: "暂无待审批推荐" },
  countryHead: { en: "Country Head", zh: "国家负责人" },
  member: { en: "VIP Member", zh: "VIP 成员" },
  nominator: { en: "Nominator", zh: "推荐人" },
  nominee: { en: "Nominee", zh: "被推荐人" },
  reject: { en: "Reject", zh: "驳回" },
  approved: { en: "Approved", zh: "已批准" },
  rejected: { en: "Rejected", zh: "已驳回" },
  approveFailed: { en: "Approve failed", zh: "批准失败" },
  rejectFailed: { en: "Reject failed", zh: "驳回失败" },
  reason: { en: "Reject Reason (optional)", zh: "驳回原因（可选）" },
  reasonExample: { en: "Explain the rejection…", zh: "说明驳回理由…" },
  confirmReject: { en: "Confirm Reject", zh: "确认驳回" },
};

export const grantTexts = {
  warning: {
    en: "Direct vip_level override — emergency/test only. Bypasses natural promotion. All actions audited.",
    zh: "手动调整 vip_level — 仅限客服紧急/测试场景。绕过自然晋升流程,所有操作记审计日志。",
  },
  number: { en: "Target Zumi number", zh: "目标用户 Zumi 号" },
  level: { en: "Target level", zh: "目标等级" },
  country: { en: "Country (optional, type to search)", zh: "国家 (可选, 输入首字母搜索)" },
  countryExample: { en: "e.g. C / China", zh: "如 C / 中 / China" },
  clear: { en: "Clear", zh: "清除" },
  reason: { en: "Reason / note", zh: "原因/备注" },
  reasonExample: { en: "Ticket #123 / test", zh: "客服工单 #123 / 测试授权" },
  submit: { en: "Confirm grant", zh: "确认授权" },
  grantNow: { en: "Grant", zh: "授权" },
  working: { en: "Working...", zh: "处理中..." },
  numberMissing: { en: "Enter Zumi number", zh: "请输入 Zumi 号" },
  question: (number: string, level: string) => ({
    en: `Set ${number} to ${level}?`,
    zh: `确认将 ${number} 设为 ${level}?`,
  }),
  audited: {
    en: "Audit-logged. The nightly review goes on: a level above what their circle earns falls after 30 days, and one below it rises again that night.",
    zh: "此操作记审计日志。每晚仍会评定等级：高于商圈应得的等级将在 30 天后下降，低于应得的当晚恢复。",
  },
  granted: { en: "Granted", zh: "已授权" },
  change: (from: string, to: string) => ({ en: `${from} → ${to}`, zh: `${from} → ${to}` }),
};

export const headTexts = {
  title: { en: "Country Heads", zh: "国家负责人" },
  appoint: { en: "Appoint", zh: "任命" },
  userId: { en: "User UUID", zh: "用户 UUID" },
  country: { en: "Country code", zh: "国家代码 (CN/AU/US)" },
  submit: { en: "Confirm", zh: "确认任命" },
  appointed: { en: "Appointed", zh: "已任命" },
  none: { en: "No heads", zh: "暂无负责人" },
  confirmRevoke: { en: "Revoke?", zh: "确认撤销？" },
  revoke: { en: "Revoke", zh: "撤销" },
  badInput: { en: "Enter a valid user UUID and country code.", zh: "请输入有效的用户 UUID 和国家代码" },
};

export const refusals = {
  already_decided: { en: "This nomination has already been decided.", zh: "此推荐已处理" },
  already_head: { en: "This user already heads that country.", zh: "该用户已是此国家的负责人" },
  user_not_found: { en: "User not found", zh: "用户未找到" },
};
