export const texts = {
  announcements: { en: "Announcements", zh: "公告" },
  dismiss: { en: "dismiss", zh: "不再显示" },
  viewHistory: { en: "View notification history", zh: "查看通知历史" },
};
