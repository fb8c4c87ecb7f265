/**
 * Wording of the console's frame, the refusal for people without rights and the notice on planned
 * tabs.
 */
export const texts = {
  title: { en: "Platform Admin", zh: "平台管理中心" },
  alerts: { en: "P0 Alerts", zh: "P0 警报" },
  groups: { en: "Console groups", zh: "管理分组" },
  denied: { en: "Access denied", zh: "无权访问" },
  adminsOnly: { en: "Platform admins only", zh: "仅 Zumi 平台管理员可进入此页面" },
  back: { en: "Back", zh: "返回" },
  comingSoon: { en: "Coming Soon", zh: "Coming Soon · 即将上线" },
};
