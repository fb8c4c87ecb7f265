export const texts = {
  announcements: { en: "Announcements", zh: "公告" },
  showAll: { en: "Show all announcements", zh: "展开全部公告" },
  dismiss: { en: "dismiss", zh: "不再显示" },
  notifications: { en: "Notifications", zh: "通知中心" },
  none: { en: "No notifications", zh: "暂无通知" },
  /** Whoever looks here for what they have missed must not take the announcements for all there is. */
  toldByMyAI: { en: "Missed calls and friend requests", zh: "未接来电和好友请求" },
  inMyAIChat: { en: "In your chat with My AI", zh: "在与 My AI 的聊天中" },
  dismissed: { en: "Dismissed", zh: "已关闭" },
  viewHistory: { en: "View notification history", zh: "查看通知历史" },
};
