export const texts = {
  title: { en: "Create", zh: "创作" },
  preview: { en: "Preview", zh: "预览" },
  noLiveStreams: { en: "No live streams yet", zh: "暂无直播" },
  justPublished: { en: "Just published 🎉", zh: "刚刚发布成功 🎉" },
  publishedTo: { en: "Published to:", zh: "已发布到:" },
  dismiss: { en: "Dismiss", zh: "关闭" },
};
