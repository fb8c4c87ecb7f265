/**
 * Holds the wording of the chat list as pairs of English and Chinese, which callers hand to `t`.
 * Entries that need a value are functions returning such a pair, so they must be called first, as
 * in `t(texts.contactCount(3))`.
 */
export const texts = {
  title: { en: "Messages", zh: "消息" },
  sendTo: { en: "Send to…", zh: "发送给…" },
  backToHome: { en: "Back to home", zh: "返回首页" },
  search: { en: "Search", zh: "搜索" },
  searchPlaceholder: { en: "Search conversations...", zh: "搜索对话..." },
  newConversation: { en: "New Conversation", zh: "新对话" },
  conversations: { en: "Conversations", zh: "对话" },
  noMatches: { en: "No matching conversations", zh: "未找到匹配的对话" },
  empty: { en: "No conversations yet. Tap ✏️ to start.", zh: "还没有对话，点右上角 ✏️ 开始" },
  loadFailed: { en: "Failed to load", zh: "加载失败" },
  mayLack: { en: "New messages may be missing", zh: "可能有新消息尚未显示" },
  noPreview: { en: "Start a conversation...", zh: "开始对话..." },
  notSent: { en: "Message not sent", zh: "消息未发送" },
  unread: { en: "Unread", zh: "未读" },

  pinned: { en: "Pinned", zh: "置顶" },
  myAIPreview: {
    en: "I'm your My AI · transfer, query, write, anything ✨",
    zh: "我是你的 My AI · 转账、查询、找号、写文案都可以 ✨",
  },
  aiCallHint: { en: "AI Call · Speak once, world understands", zh: "AI Call · 你说一句，世界就懂" },

  email: { en: "Email", zh: "邮件" },
  // Ends in a separator because `SummaryRow` puts the preview straight after it: 1 gives "1
  // contact · " and 2 gives "2 contacts · ". At a count of 0 that row leaves the prefix out.
  contactCount: (count: number) => ({
    en: `${count} ${count === 1 ? "contact" : "contacts"} · `,
    zh: `${count} 个联系人 · `,
  }),
  // Keeps the shape of `contactCount`, so that `lookOf` can return either as `counted`.
  threadCount: (count: number) => ({
    en: `${count} ${count === 1 ? "thread" : "threads"} · `,
    zh: `${count} 个会话 · `,
  }),
  noMessages: { en: "No messages yet", zh: "暂无消息" },
  noEmails: { en: "No emails yet", zh: "暂无邮件" },

  deleteConversation: { en: "Delete conversation", zh: "删除对话" },
  deleteQuestion: { en: "Delete conversation?", zh: "删除对话？" },
  // The title goes in unchanged, inside the quotation marks of each language.
  deleteWarning: (title: string) => ({
    en: `This will remove "${title}" from your messages. This cannot be undone.`,
    zh: `将删除「${title}」的对话记录，此操作无法撤销。`,
  }),
  alsoLeaves: { en: "You also leave the group.", zh: "你也会退出该群组。" },
  cancel: { en: "Cancel", zh: "取消" },
  delete: { en: "Delete", zh: "删除" },
  deleted: { en: "Deleted", zh: "已删除" },
  notDeleted: {
    en: "Not deleted: a new message has just come. Look at it first.",
    zh: "未删除：刚收到新消息，请先查看",
  },
  // The message is not translated: both languages carry it as it came.
  deleteFailed: (message: string) => ({ en: `Delete failed: ${message}`, zh: `删除失败：${message}` }),
};
