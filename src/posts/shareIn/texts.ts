/**
 * Holds the English and Chinese wording of the share form, and the rule under which `useText`
 * picks between them. The last five keys are spelled like the values of `Destination`, so that a
 * destination can name its own label.
 */
export const textRule = "translated";

export const texts = {
  title: { en: "Share to Zumi", zh: "分享到 Zumi" },
  sharedContent: { en: "Shared content", zh: "已分享内容" },
  onlyOneFile: { en: "Only one file is posted", zh: "只会发布一个文件" },
  caption: { en: "Caption", zh: "文字说明" },
  captionHint: { en: "Add a description...", zh: "添加描述..." },
  sendTo: { en: "Send to", zh: "发送到" },
  share: { en: "Share", zh: "分享" },
  sharing: { en: "Sharing...", zh: "分享中..." },
  nothing: { en: "Nothing to share", zh: "没有可分享的内容" },
  shared: { en: "Shared to Zumi", zh: "已分享到 Zumi" },
  failed: { en: "Share failed", zh: "分享失败" },

  moment: { en: "Moment", zh: "时光" },
  video: { en: "Video", zh: "视频" },
  article: { en: "Blog", zh: "博客" },
  news: { en: "News", zh: "新闻" },
  friend: { en: "Friend", zh: "好友" },
};
