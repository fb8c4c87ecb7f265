/**
 * Holds the wording of the admin console rows and the rule for choosing its language. The two
 * entries about secondary authentication read alike in English but not in Chinese, where one adds
 * a hint to tap, so they are not interchangeable.
 */
export const textRule = "zhAndTw";

export const texts = {
  platform: { en: "Platform Admin", zh: "平台管理" },
  trustRoot: { en: "Trust Root", zh: "信任根" },
  superAdmin: { en: "Super Admin", zh: "超级管理员" },
  platformScope: { en: "Ad rules · Permissions · Platform switches", zh: "广告规则 · 权限 · 平台开关" },
  organization: { en: "Organization Admin", zh: "机构管理" },
  organizationKinds: { en: "Company / Nonprofit / Government", zh: "企业 / 非营利组织 / 政府" },
  sessionActive: { en: "Session active · Tap to enter", zh: "会话有效 · 点击进入" },
  authRequired: { en: "Secondary auth required", zh: "需要二级认证" },
  authRequiredTap: { en: "Secondary auth required", zh: "需要二级认证 · 点击进入" },
};
