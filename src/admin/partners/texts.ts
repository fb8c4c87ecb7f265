/*
 * Holds the partner screen's wording in English and Chinese, plus the labels for partner types and
 * roles. Fixed phrases are plain pairs, while phrases that need a number or a name are functions
 * that return such a pair. Nothing here picks a language or checks input: the lines about eleven
 * digits and the 0088 segment only word those rules.
 */
import type { Text } from "@/core/language/text";

export const texts = {
  title: { en: "External Partners", zh: "外部合作方" },
  // The caller passes the total and gets both languages filled in, so count(3) starts with "3
  // partners" in English and "共 3 个合作方" in Chinese.
  count: (n: number) => ({
    en: `${n} partners · KYC + revenue splits + payouts`,
    zh: `共 ${n} 个合作方,关联机构 KYC + 业务分成 + 累计入账`,
  }),
  add: { en: "Add Partner", zh: "新增合作方" },
  search: { en: "Search name / Zumi / role", zh: "搜索名称 / Zumi 号 / 角色" },
  none: { en: "No partners yet", zh: "暂无合作方" },
  newPartner: { en: "New Partner", zh: "新增合作方" },
  number: { en: "Partner Zumi number (11 digits)", zh: "合作方 Zumi 号 (11 位)" },
  lookup: { en: "Lookup", zh: "反查用户" },
  locked: { en: "User locked", zh: "已锁定用户" },
  notElevenDigits: { en: "Zumi number must be 11 digits", zh: "Zumi 号必须 11 位数字" },
  reservedSegment: { en: "0088 segment is reserved", zh: "0088 段为系统池号,不可作为合作方" },
  displayName: { en: "Display Name", zh: "显示名" },
  nameRequired: { en: "Display name required", zh: "请填写显示名" },
  type: { en: "Type", zh: "类型" },
  role: { en: "Role", zh: "角色" },
  organization: { en: "Organization", zh: "关联机构" },
  optionalOrganization: { en: "Organization (optional)", zh: "关联机构(可选)" },
  noOrganization: { en: "(none)", zh: "(不关联)" },
  email: { en: "Email", zh: "联系邮箱" },
  phone: { en: "Phone", zh: "联系电话" },
  splits: { en: "Linked Business Splits", zh: "关联业务分成" },
  splitsToToggle: { en: "Linked Business Splits (click to toggle)", zh: "关联业务分成 (点击切换)" },
  noKeys: { en: "no keys", zh: "无可用业务键" },
  notes: { en: "Notes", zh: "备注" },
  create: { en: "Create", zh: "创建" },
  created: { en: "Partner created", zh: "已新增合作方" },
  institution: { en: "Inst", zh: "机构" },
  individual: { en: "Indiv", zh: "个人" },
  kycApproved: { en: "KYC OK", zh: "KYC 通过" },
  kycPending: { en: "KYC Pending", zh: "KYC 待审" },
  kycRejected: { en: "KYC Rejected", zh: "KYC 拒绝" },
  noKyc: { en: "No KYC", zh: "无 KYC" },
  recentInflow: { en: "30d Inflow (Quon)", zh: "本月入账 (Quon)" },
  totalInflow: { en: "Total Inflow (Quon)", zh: "累计入账 (Quon)" },
  saving: { en: "Saving…", zh: "保存中…" },
  // The name goes into the question exactly as given; an empty name would leave a gap before the
  // question mark.
  confirmDelete: (name: string) => ({ en: `Delete partner ${name}?`, zh: `确认删除合作方 ${name}?` }),
};

/**
 * With no wider annotation, the keys stay known to the compiler, so looking up a type other than
 * these two is a compile error.
 */
export const PARTNER_TYPES = {
  individual: { en: "Individual", zh: "个人" },
  institutional: { en: "Institutional", zh: "机构" },
};

/**
 * Typed by plain string, so a role read from data can be looked up without a cast. The price is
 * that a role without an entry gives undefined at run time, so a new role needs its label added
 * here.
 */
export const PARTNER_ROLES: Record<string, Text> = {
  contest_owner: { en: "Contest Owner", zh: "赛事所有人" },
  prize_provider: { en: "Prize Provider", zh: "奖品提供方" },
  sponsor: { en: "Sponsor", zh: "赞助商" },
  organiser: { en: "Organiser", zh: "举办机构" },
  api_partner: { en: "API Partner", zh: "API 合作方" },
  service_provider: { en: "Service Provider", zh: "服务商" },
  other: { en: "Other", zh: "其他" },
};
