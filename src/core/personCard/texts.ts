/**
 * Holds the wording of the card and its hooks in English and Chinese, with the rule they pass to
 * useText.
 */
export const textRule = "zhAndTw";

export const texts = {
  cannotOpenChat: { en: "Cannot open chat", zh: "无法打开聊天" },
  youBlocked: { en: "🚫 You blocked this user", zh: "🚫 你已拉黑此用户" },
  block: { en: "Block", zh: "拉黑" },
  unblock: { en: "Unblock", zh: "取消拉黑" },
  blocked: { en: "Blocked", zh: "已拉黑" },
  undo: { en: "Undo", zh: "撤销" },
  unblocked: { en: "Unblocked", zh: "已取消拉黑" },
};
