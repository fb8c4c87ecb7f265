/**
 * Holds the wording of the short video feed in two forms. Entries of `texts` are language pairs
 * that go through `useText` with this rule, while `labels` are plain strings that the components
 * render as they stand.
 */
export const textRule = "zhAndTw";

export const texts = {
  videos: { en: "Short videos", zh: "短视频" },
  shareTitle: { en: "Check this video on Zumi", zh: "来 Zumi 看看这个视频" },
  signIn: { en: "Sign in first", zh: "请先登录" },
  published: { en: "Published 🎉", zh: "已发布 🎉" },
  // A function, because the reason is known only at the failure. Its result is a pair like the
  // others and still has to go through `t`.
  persistFailed: (reason: string) => ({ en: `Persist failed: ${reason}`, zh: `保存媒体失败：${reason}` }),
  publishFailed: (reason: string) => ({ en: `Publish failed: ${reason}`, zh: `发布失败：${reason}` }),
};

/** Chinese in every interface language. */
export const labels = {
  follow: "+ 关注",
  translate: "翻译",
  chooseLanguage: "选择翻译语言",
  translating: "翻译中...",
  beFirst: "成为第一个发布 Avatar 短视频的人！",
  swipe: "上下滑动查看示例",
  publishNow: "🎬 立即发布",
  panelTitle: "发布视频",
  shoot: "拍摄",
  album: "相册选择",
  outsideLink: "外部链接",
  title: "标题",
  description: "视频描述...",
  link: "视频链接（可选）",
  publish: "发布",
  publishing: "发布中...",
};
