/**
 * Wording of the compliance tabs in English and Chinese, with the labels that name the tabs.
 */
export const texts = {
  category: { en: "Category", zh: "分类" },
  keyword: { en: "keyword", zh: "输入关键词" },
  add: { en: "Add", zh: "添加" },
  oneAtATime: { en: "Add one keyword at a time.", zh: "每次只能添加一个关键词" },
  // Names the keyword in the question, so the operator sees which row is about to go.
  confirmDelete: (keyword: string) => ({ en: `Delete “${keyword}”?`, zh: `删除「${keyword}」？` }),
  off: { en: "Off", zh: "禁用" },
  on: { en: "On", zh: "启用" },
  repliesNote: {
    en: "Gentle reply pool (random by category+language)",
    zh: "温和话术池（按分类+语言随机选取）",
  },
  hotline: { en: "hotline", zh: "含热线" },
  logNote: { en: "Last 200 hits (no raw text stored)", zh: "最近 200 条命中记录（不含原文）" },
  none: { en: "No records yet", zh: "暂无记录" },
};

/**
 * The keys must match those of the panels in CompliancePanel.
 */
export const COMPLIANCE_TABS = {
  keywords: { en: "Keywords", zh: "关键词" },
  replies: { en: "Responses", zh: "话术" },
  log: { en: "Logs", zh: "日志" },
};
