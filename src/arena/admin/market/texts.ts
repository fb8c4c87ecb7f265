export const texts = {
  title: { en: "Marketplace Review", zh: "号码市场审核" },
  none: { en: "No pending listings", zh: "暂无待审核" },
  approve: { en: "Approve", zh: "通过" },
  reject: { en: "Reject", zh: "拒绝" },
  active: { en: "✅ Approved", zh: "✅ 已通过" },
  rejected: { en: "❌ Rejected", zh: "❌ 已拒绝" },
};
