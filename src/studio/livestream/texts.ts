/**
 * Holds the wizard's wording as pairs of English and Chinese, from which the components pick
 * through useText. Where a number belongs in the sentence, the entry is a function that returns
 * such a pair.
 */
export const texts = {
  step: (step: number) => ({ en: `Step ${step} / 3`, zh: `第 ${step} 步 / 3` }),
  next: { en: "Next →", zh: "下一步 →" },
  back: { en: "← Back", zh: "← 返回" },

  askTitle: { en: "Title your livestream", zh: "给直播取个标题" },
  titlePlaceholder: { en: "2-50 chars, hook your audience", zh: "2-50 字，让观众一眼看懂" },
  // Gets the length of the trimmed title, so outer spaces do not move the counter.
  titleLength: (length: number) => ({ en: `${length} / 50 (min 2)`, zh: `${length} / 50（最少 2）` }),
  askLanguage: { en: "Which language do you speak?", zh: "你说什么语言？" },

  confirm: { en: "Confirm & go live", zh: "确认开播" },
  title: { en: "Title", zh: "标题" },
  language: { en: "Language", zh: "语言" },
  micNote: {
    en: "Tapping Go Live will request mic permission and put you on air.",
    zh: "点击「开始直播」会请求麦克风权限并立即上麦。",
  },
  goLive: { en: "Go Live", zh: "开始直播" },
  creating: { en: "Creating…", zh: "创建中…" },
  micRequired: { en: "Microphone permission is required", zh: "需要麦克风权限才能开播" },
  failed: { en: "Failed to start", zh: "开播失败" },
};
