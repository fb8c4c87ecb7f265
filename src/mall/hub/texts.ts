/**
 * Words for the apps hub, along with the rule that its components pass to `useText` so that they
 * treat these texts alike.
 */
export const textRule = "translated";

export const texts = {
  tagline: { en: "All your apps in one place", zh: "所有应用一站汇聚" },
  ownApps: { en: "Zumi Apps", zh: "Zumi 应用" },
  partnerApps: { en: "Partner Apps", zh: "合作应用" },
  partnerApp: { en: "Partner App", zh: "合作伙伴" },
  apply: { en: "Apply", zh: "申请加入" },
  open: { en: "Open →", zh: "打开 →" },
  comingSoonChip: { en: "Coming Soon", zh: "即将推出" },
  comingSoon: { en: "Coming Soon", zh: "即将上线" },
  openFailed: { en: "Failed to open", zh: "打开失败" },
};
