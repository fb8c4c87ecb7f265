export const textRule = "zhAndTw";

export const texts = {
  personal: { en: "Personal", zh: "个人" },
  org_owner: { en: "Owner", zh: "owner" },
  org_member: { en: "Member", zh: "member" },
  kycVerified: { en: "✓ KYC verified", zh: "✓ KYC 已通过" },
  mayUpgrade: {
    en: "You may upgrade to an organization account (optional)",
    zh: "你可以升级为机构账号（可选）",
  },
  upgrade: { en: "Upgrade to Org", zh: "升级为机构" },
};
