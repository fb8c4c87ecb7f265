export const texts = {
  toNewest: (unseen: number) => ({
    en: unseen > 0 ? `Newest messages (${unseen} new)` : "Newest messages",
    zh: unseen > 0 ? `最新消息（${unseen} 条未读）` : "最新消息",
  }),
  older: { en: "Loading older messages", zh: "正在加载更早的消息" },
  olderFailed: { en: "Older messages couldn't be loaded.", zh: "无法加载更早的消息" },
  tryAgain: { en: "Try again", zh: "重试" },
};
