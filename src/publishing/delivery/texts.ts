import type { Text } from "@/core/language/text";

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
  saveFailed: { en: "Save failed, opened in new tab", zh: "保存失败，已在新窗口打开" },
  save: { en: "Save", zh: "保存本地" },
  videoFor: (recipient: string) => ({ en: `Video for ${recipient}`, zh: `给${recipient}的视频` }),
  withoutSound: { en: "Go on without its sound?", zh: "不带声音，直接继续？" },
  soundMissing: {
    en: "The voice-over and music could not be added. Cancel and try again to keep them.",
    zh: "配音和音乐未能合成。取消后再试一次，即可保留。",
  },
  goOn: { en: "Go on", zh: "继续" },

  pickChannel: { en: "Pick a channel", zh: "选择发布渠道" },
  publishTo: (name: Text) => ({ en: `Publish to ${name.en}?`, zh: `发布到 ${name.zh}？` }),
  publishesAtOnce: (name: Text) => ({
    en: `Video will publish to ${name.en} immediately.`,
    zh: `视频将立即发布到 ${name.zh}，所有人可见。`,
  }),
  willBePublic: { en: "These words will be public", zh: "以下文字将公开" },
  title: { en: "Title", zh: "标题" },
  description: { en: "Description", zh: "描述" },
  cancel: { en: "Cancel", zh: "取消" },
  confirm: { en: "Confirm", zh: "确认发布" },
  signInFirst: { en: "Sign in first", zh: "请先登录" },
  publishedTo: (name: Text) => ({ en: `Published to ${name.en}`, zh: `已发布到 ${name.zh}` }),
  submitted: { en: "Submitted — review within 24h", zh: "已提交，约 24 小时内审核完成" },
  persistFailed: (reason: string) => ({ en: `Persist failed: ${reason}`, zh: `保存视频失败：${reason}` }),
  publishFailed: (reason: string) => ({ en: `Publish failed: ${reason}`, zh: `发布失败：${reason}` }),
};
