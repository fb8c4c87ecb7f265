/**
 * Holds the wording of the outside messengers' screens in English and Chinese. Fixed wording is a
 * plain pair, while wording with a platform label, a tag or a number in it is a function that
 * fills in both languages at once, so the caller can still choose the language afterwards.
 */
export const texts = {
  notBuilt: { en: "Coming soon", zh: "待开发" },
  aggregateNotBuilt: { en: "This platform aggregate page is coming soon", zh: "该平台聚合页待开发" },
  comingSoon: { en: "Coming soon", zh: "即将推出" },

  history: (label: string) => ({ en: `${label} History`, zh: `${label} 历史记录` }),
  historyHint: (label: string) => ({
    en: `Your ${label} conversation history`,
    zh: `你的 ${label} 联系人对话历史`,
  }),
  noConversations: (label: string) => ({ en: `No ${label} conversations yet`, zh: `还没有 ${label} 对话` }),
  // The tag tells contacts of one platform apart: LINE and 4F2A give “LINE · 4F2A”.
  contactName: (label: string, tag: string) => ({ en: `${label} · ${tag}`, zh: `${label} 用户 · ${tag}` }),
  me: { en: "Me: ", zh: "我: " },
  yesterday: { en: "Yesterday", zh: "昨天" },
  // The short English form needs no plural, as in “1d ago” and “5d ago”.
  daysAgo: (days: number) => ({ en: `${days}d ago`, zh: `${days} 天前` }),

  messages: { en: "Messages", zh: "消息" },
  noMessages: { en: "No messages yet", zh: "还没有消息" },
  sent: { en: "Sent", zh: "已发送" },
  replyOn: (label: string) => ({ en: `Reply on ${label}…`, zh: `回复 ${label}…` }),
  cannotSend: { en: "Cannot send", zh: "无法发送" },
  needsInbound: {
    en: "Need at least one inbound message to reply",
    zh: "需要至少有一条来自该联系人的消息后才能回复",
  },
  sendFailed: { en: "Send failed", zh: "发送失败" },
  zumiOnly: { en: "Zumi users only", zh: "仅限 Zumi 用户互发" },
  zumiOnlyHint: { en: "Available after recipient joins Zumi", zh: "对方加入 Zumi 后可用" },
  attachmentsComingSoon: (label: string) => ({
    en: `${label} attachments coming soon`,
    zh: `${label} 附件支持开发中`,
  }),
};
