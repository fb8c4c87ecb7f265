export const texts = {
  announcements: { en: "Announcements", zh: "公告" },
  showAll: { en: "Show all announcements", zh: "展开全部公告" },
  dismiss: { en: "dismiss", zh: "不再显示" },
  notifications: { en: "Notifications", zh: "通知中心" },
  none: { en: "No notifications", zh: "暂无通知" },
  dismissed: { en: "Dismissed", zh: "已关闭" },
  viewHistory: { en: "View notification history", zh: "查看通知历史" },
};
