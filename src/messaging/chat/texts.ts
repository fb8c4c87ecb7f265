/**
 * Holds the chat screen's notices, each key with an English and a Chinese wording; `notFound`,
 * `notMember`, `failed` and `timedOut` are spelled like the reasons of `ChatProblem`, while the
 * others cover opening, translation, muting, clearing and the input's placeholder.
 */
export const texts = {
  notFound: { en: "Conversation not found", zh: "会话不存在" },
  notMember: { en: "You are not in this conversation", zh: "你不在该会话中" },
  failed: { en: "Failed to load", zh: "加载失败" },
  timedOut: { en: "Loading timed out, please retry", zh: "加载超时,请重试" },
  openFailed: { en: "Failed to open", zh: "打开失败" },
  translationOn: { en: "Live translation on", zh: "已开启实时翻译" },
  translationOff: { en: "Translation off", zh: "已关闭翻译" },
  muted: { en: "Muted", zh: "已静音" },
  unmuted: { en: "Notifications on", zh: "已开启通知" },
  clearQuestion: { en: "Clear all messages in this chat?", zh: "确定清除本聊天的所有消息?" },
  cleared: { en: "Messages cleared", zh: "已清除消息" },
  expressPlaceholder: { en: "I want to express...", zh: "我想表达..." },
};
