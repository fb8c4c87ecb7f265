/**
 * Holds the wording for the organisation rows and the upgrade note, with the language rule that
 * both hand to `useText`.
 */
export const textRule = "zhAndTw";

/**
 * The keys under `roles` must match the role names that `MyOrganizations` passes.
 */
export const texts = {
  personal: { en: "Personal", zh: "个人" },
  org_owner: { en: "Owner", zh: "owner" },
  org_member: { en: "Member", zh: "member" },
  roles: {
    org_owner: { en: "Your organization", zh: "你的机构" },
    org_member: { en: "You are a member", zh: "你是成员" },
  },
  kycVerified: { en: "✓ KYC verified", zh: "✓ KYC 已通过" },
  mayUpgrade: {
    en: "You may upgrade to an organization account (optional)",
    zh: "你可以升级为机构账号（可选）",
  },
  upgrade: { en: "Upgrade to Org", zh: "升级为机构" },
};
