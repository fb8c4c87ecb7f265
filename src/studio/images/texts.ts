/**
 * Holds the wording of the image task in English and Chinese, from the setup form to publishing.
 * Entries are pairs, and the components hand a whole pair to t when they show it, so code such as
 * savePicture can return an entry without knowing the language. Where a value belongs in the
 * sentence, the entry is a function that builds both versions from it; it has to be called first,
 * and its result goes to t. A new entry needs both languages.
 */
export const texts = {
  setupTitle: { en: "🎨 Image Task", zh: "🎨 画图任务" },
  attachments: { en: "References / attachments", zh: "参考图 / 附件（可多张）" },
  onlyFirst: {
    en: "Current vendor uses only the first reference directly. Others mentioned via text. Multi-image composition coming in Phase 3.1.6.",
    zh: "当前 vendor (flux) 只直接消费第一张作参考。其余只在 prompt 里以文字方式提及。真正的多图合成 Phase 3.1.6 即将上线。",
  },
  strength: { en: "Reference strength", zh: "保留参考图程度" },
  freer: { en: "freer", zh: "更自由" },
  closer: { en: "closer to ref", zh: "更贴近参考" },
  mayRedraw: {
    en: "Even at 0.9, AI may slightly redraw brand text and logos.",
    zh: "即使强度 0.9，AI 仍可能微调品牌文字与 logo。",
  },
  composeTip: {
    en: "💡 To compose with model/scene: describe in text (AI auto-lowers ref strength). Multiple references currently use only the first as primary.",
    zh: "💡 要让 AI 在你的产品基础上加模特/场景：在文字里描述要求（系统会自动降低参考强度让 AI 有空间合成）。多张参考图目前只有第一张作主参考。",
  },
  whatToDraw: {
    en: 'What to draw? e.g. "A cat sitting by the window watching snow"',
    zh: "想画什么？比如「一只猫坐在窗边看雪」",
  },
  aspect: { en: "Aspect", zh: "比例" },
  style: { en: "Style", zh: "风格" },
  hint: {
    en: "Click Start when ready. Panel stays open after generation for further iterations.",
    zh: "确认细节后点开始生成。生成后任务面板会保留，可继续调整或重新生成。",
  },
  starting: { en: "Starting…", zh: "启动中…" },
  autoAdded: { en: "Auto-added your latest upload as reference", zh: "已自动添加你刚上传的图作参考" },

  resultTitle: { en: "🎨 Image", zh: "🎨 画图" },
  planning: { en: "Planning…", zh: "规划中…" },
  painting: { en: "Painting…", zh: "正在作画…" },
  download: { en: "Download", zh: "下载" },
  downloadFailed: { en: "Download failed", zh: "下载失败" },
  regenerate: { en: "Regenerate", zh: "重新生成" },
  retry: { en: "Retry", zh: "重试" },
  publishOrShare: { en: "Publish / Share", zh: "发布 / 分享" },
  listOnMall: { en: "List on Mall", zh: "上架商城（设价）" },
  mallTitle: { en: "My AI image", zh: "My AI 图像作品" },
  generated: {
    en: "✅ Generated. Tap Publish/Share for Zumi/Mall/WeChat/more, or List on Mall to set a price.",
    zh: "✅ 已生成。点「发布 / 分享」选 Zumi 时光 / 商城 / 微信 / 更多平台；或点「上架商城」直接定价销售。",
  },

  publishImage: { en: "Publish image", zh: "发布图片" },
  publishHint: {
    en: "Post to Zumi Moments, or sync to external platforms.",
    zh: "发到 Zumi 时光，或一键同步到外部平台。",
  },
  publishToZumi: { en: "Publish to Zumi", zh: "发布到 Zumi" },
  publishedToZumi: { en: "Published to Zumi", zh: "已发布到 Zumi" },
  publishedToMoments: { en: "Published to Zumi Moments 🎉", zh: "已发布到 Zumi 时光 🎉" },
  // The reason comes from explainFailure and is put into both versions unchanged, so it is not
  // translated here.
  persistFailed: (reason: string) => ({ en: `Persist failed: ${reason}`, zh: `保存图片失败：${reason}` }),
  postedLine: { en: "Posted to Moments ✨", zh: "已发到时光啦 ✨" },
  shareToWeChat: { en: "Share to WeChat", zh: "分享到微信" },
  scanOnWeChat: { en: "Scan to share on WeChat", zh: "微信扫码分享" },
  weChatHint: {
    en: "WeChat has no open share API. Use WeChat scan to forward.",
    zh: "微信暂无开放分享接口。打开微信扫一扫，分享到朋友圈或好友。",
  },
  morePlatforms: { en: "More platforms", zh: "更多平台" },
  platformsTitle: { en: "Publish to more platforms", zh: "发布到更多平台" },
  // The count is of the posts that went through, not of the platforms chosen: three chosen with
  // one failure reads as 2.
  publishedOutside: (count: number) => ({
    en: `Published to ${count} platform(s) 🎉`,
    zh: `已发布到 ${count} 个平台 🎉`,
  }),
  // Takes the platform names already joined by the caller, with " / " between them, and goes into
  // the chat rather than into a toast.
  watchingLine: (ids: string) => ({
    en: `All done! Watching feedback on ${ids}, data tomorrow ✨`,
    zh: `大功告成！我会持续关注 ${ids} 上的反馈，明天给你看数据 ✨`,
  }),
  saveLocally: { en: "Download", zh: "下载到本地" },
  shareOpened: { en: "Share opened — save to album", zh: "已打开分享，可保存到相册" },
  downloadStarted: {
    en: "Download started — check your downloads folder",
    zh: "下载已开始，请查看下载文件夹",
  },
  longPress: {
    en: "iOS: long-press the video to save to album",
    zh: "iOS 暂不支持直接下载，请长按视频选择保存到相册",
  },
  // Shown for a failed download except on an iPhone or iPad, where longPress takes its place and
  // no reason is given.
  notDownloaded: (reason: string) => ({ en: `Download failed: ${reason}`, zh: `下载失败：${reason}` }),
};
