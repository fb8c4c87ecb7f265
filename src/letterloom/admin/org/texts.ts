/**
 * Holds the wording of the organisation console in English and Chinese, one object for the page
 * and one for each tab. Components pick an entry and pass it to the `t` that `useText(textRule)`
 * returns, so nothing here is translated at load time. The tab objects are also passed whole as
 * the heading of a `PreviewCard`, which is why each has a `title` and a `description` beside its
 * own entries.
 */
export const textRule = "zhAndTw";

/**
 * Texts of the page itself and of the badge that the previews share. `soon` is for the page header
 * and `comingSoon` for the cards; they differ in English only. `noOrganization` is the short
 * subtitle, while `notLinked` and `membersOnly` fill the empty state below it.
 */
export const texts = {
  title: { en: "Org letterloom", zh: "机构 letterloom" },
  soon: { en: "Soon", zh: "即将上线" },
  comingSoon: { en: "Coming soon", zh: "即将上线" },
  noOrganization: { en: "No organization", zh: "未关联机构" },
  notLinked: { en: "No organization linked", zh: "尚未关联机构" },
  membersOnly: {
    en: "Org letterloom is only available to verified org owners / members.",
    zh: "机构 letterloom 仅向已通过机构 KYC 的 owner / 成员开放。",
  },
  register: { en: "Register an organization", zh: "去注册机构" },
  notice: {
    en: "Org letterloom is in the upcoming stage. This page previews planned modules; real data will arrive in v1.1.",
    zh: "机构 letterloom 整体处于「即将上线」阶段，本页仅展示规划中的功能模块；实际数据接入将在 v1.1 版本开放。",
  },
};

/**
 * Each sample address is also the key of its row, so no address may appear twice. `pending` is the
 * badge on each of those rows, and `kycSoon` is the toast that the `goToKyc` button shows.
 */
export const mailboxTexts = {
  tab: { en: "Mailbox", zh: "机构邮箱" },
  title: { en: "Domain mailbox · Team authorization", zh: "域邮箱 · 团队成员授权" },
  description: {
    en: "Bind company domain mailboxes (e.g., support@company.example), authorize team members, and configure sub-role permissions.",
    zh: "绑定公司域名邮箱（support@company.example 等），授权团队成员使用，配置子角色权限。",
  },
  samples: [
    { address: "support@company.example", purpose: { en: "Customer service", zh: "客户服务" } },
    { address: "hr@company.example", purpose: { en: "Human resources", zh: "人力资源" } },
    { address: "bd@company.example", purpose: { en: "Partnerships", zh: "商务合作" } },
  ],
  pending: { en: "Pending", zh: "待激活" },
  afterKyc: { en: "Available after org KYC upgrade", zh: "机构 KYC 升级后开放" },
  goToKyc: { en: "Go to org KYC", zh: "去机构 KYC" },
  kycSoon: { en: "Org KYC flow coming soon", zh: "机构 KYC 流程即将上线" },
};

/**
 * The four entries from `rotation` to `templates` share the shape `title` and `text`, since the
 * routing tiles spread them. A further entry appears only once it is also listed in
 * `ROUTING_TILES` with an icon.
 */
export const routingTexts = {
  tab: { en: "Routing", zh: "客服分发" },
  title: { en: "Rotation · Re-ping · Escalation", zh: "轮班 · 错过重提 · 升级推送" },
  description: {
    en: "Distribute support emails by rules, auto re-ping on miss, escalate complex cases to owner.",
    zh: "客服邮件按规则分配给团队成员，错过自动重提，复杂问题升级到 owner。",
  },
  rotation: {
    title: { en: "Shift rotation", zh: "轮班分配" },
    text: { en: "Assign mails to on-shift members in rotation", zh: "客服邮件按时间段轮流分配给在线成员" },
  },
  reping: {
    title: { en: "Missed re-ping", zh: "错过重提" },
    text: { en: "Auto re-notify when reply is overdue", zh: "超时未处理的邮件自动重新提醒" },
  },
  escalation: {
    title: { en: "Escalation", zh: "升级推送" },
    text: { en: "Auto-escalate complex / high-risk cases to owner", zh: "复杂或高风险问题自动升级 owner" },
  },
  templates: {
    title: { en: "Reply templates", zh: "回复模板" },
    text: { en: "Insert canned replies, polished by AI", zh: "常用回复一键插入，AI 自动润色" },
  },
};

/**
 * From `total` to `members` these are metric labels, and their English wording is the React key,
 * so it must differ from one to the next. `notAvailable` is the badge shown on each metric.
 */
export const statsTexts = {
  tab: { en: "Stats", zh: "团队统计" },
  title: { en: "Team load · Response time · Backlog", zh: "团队工作量 · 响应时长 · 积压追踪" },
  description: {
    en: "Team-wide mail volume, avg response time, unread backlog, sub-role performance.",
    zh: "全团队邮件量 · 平均响应时间 · 未读积压 · 子角色绩效。",
  },
  total: { en: "Total mails", zh: "总收发" },
  response: { en: "Avg response", zh: "平均响应" },
  backlog: { en: "Unread backlog", zh: "未读积压" },
  members: { en: "Team members", zh: "团队成员" },
  notAvailable: { en: "N/A", zh: "暂无" },
};

/**
 * `perMonth` is only what follows the amount, which the component writes itself: together they
 * read "$99 / mo+". `FeatureList` uses the translated line as its key, so two features must not
 * share their wording in either language.
 */
export const planTexts = {
  tab: { en: "Plan", zh: "企业套餐" },
  title: { en: "Eternal+ · 5 seats min · Legal risk scan", zh: "Eternal 起 · 团队 5 人起 · 法律风险扫描" },
  description: {
    en: "Enterprise plan unlocks full team features, legal risk scanning, and GDPR reports.",
    zh: "企业版套餐解锁完整团队功能 + 邮件法律风险扫描 + GDPR 合规报告。",
  },
  enterprise: { en: "Enterprise", zh: "企业版" },
  perMonth: { en: "/ mo+", zh: "/ 月起" },
  features: [
    { en: "5+ team members · unlimited mails", zh: "团队 5 人起 · 无限收发" },
    { en: "Legal risk scan", zh: "邮件法律风险扫描" },
    { en: "GDPR compliance report", zh: "GDPR 合规报告" },
    { en: "Full team management · sub-roles", zh: "完整团队管理 · 子角色权限" },
    { en: "Routing · escalation", zh: "客服分发 · 升级推送" },
    { en: "Dedicated success support", zh: "专属客户成功支持" },
  ],
  subscribe: { en: "Subscribe after org KYC", zh: "机构 KYC 后可订阅" },
};
