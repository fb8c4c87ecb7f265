/**
 * Wording of the blocked users page in English and Chinese, including the name shown for people
 * without one.
 */
export const texts = {
  title: { en: "Blocked Users", zh: "拉黑名单" },
  none: { en: "No blocked users yet", zh: "你还没有拉黑任何用户" },
  unnamed: { en: "Zumi User", zh: "Zumi 用户" },
  unblock: { en: "Unblock", zh: "取消拉黑" },
  unblocked: { en: "Unblocked", zh: "已取消拉黑" },
};
