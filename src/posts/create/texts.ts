export const texts = {
  title: { en: "Create", zh: "创作" },
  preview: { en: "Preview", zh: "预览" },
  noLiveStreams: { en: "No live streams yet", zh: "暂无直播" },
  notPublished: { en: "Not published yet", zh: "尚未发布" },
  chosen: { en: "Chosen platforms:", zh: "已选平台:" },
  dismiss: { en: "Dismiss", zh: "关闭" },
};
