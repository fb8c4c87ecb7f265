export const texts = {
  title: { en: "Enterprise · Arena Admin", zh: "企业 · 赛事后台" },
  save: { en: "💾 Save Config", zh: "💾 保存配置" },
  saving: { en: "Saving...", zh: "保存中..." },
  saved: { en: "Saved!", zh: "已保存！" },
  noTabs: { en: "There is nothing for you to manage yet", zh: "暂无可管理的赛事模块" },
  whoGrants: { en: "The platform grants access to the arena's settings.", zh: "赛事设置的权限由平台授予。" },
};
