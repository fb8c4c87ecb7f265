/**
 * Wording for an admin page's title and its save states.
 */
export const texts = {
  title: { en: "Enterprise · Arena Admin", zh: "企业 · 赛事后台" },
  save: { en: "💾 Save Config", zh: "💾 保存配置" },
  saving: { en: "Saving...", zh: "保存中..." },
  saved: { en: "Saved!", zh: "已保存！" },
};
