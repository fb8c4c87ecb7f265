export const texts = {
  them: { en: "them", zh: "对方" },
  sendTo: (recipient: string) => ({ en: `Send to ${recipient}`, zh: `发送给${recipient}` }),
  sendToNumber: { en: "Send to Zumi", zh: "发到 Zumi 号" },
  publish: { en: "Publish", zh: "📤 发布" },
  saveLocal: { en: "Save local", zh: "保存本地" },
  copied: (recipient: string) => ({
    en: `Copied — paste it to ${recipient}`,
    zh: `已复制视频链接，可粘贴发给${recipient}`,
  }),
  copyFailed: { en: "Copy failed", zh: "复制失败" },
  downloadStarted: { en: "Download started", zh: "已开始下载" },
  comingSoon: { en: "Coming soon", zh: "即将推出" },
};
