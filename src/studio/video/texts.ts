/**
 * Holds the studio's wording as pairs of English and Chinese, from which the reader's language
 * picks one. Wording that depends on a title, a length or a percentage is a function returning
 * such a pair, and the rest are plain pairs. The openers are a readonly tuple, so the type checker
 * knows that the first one exists.
 */
export const GREETINGS = [
  { en: "Hey! What kind of video do you want to make?", zh: "嗨！想做个什么样的视频呢？" },
  { en: "Cool! Let's make a video. What's on your mind?", zh: "好嘞！咱们来做个视频。脑子里有什么想法？" },
  { en: "What are we filming today? Just say it.", zh: "今天想拍点啥？随便聊。" },
  { en: "Tell me the video you want — I'll handle the rest.", zh: "来！告诉我你想做的视频，我来帮你搞定。" },
] as const;

/**
 * The value is the same in both languages; the label alone is translated. A draft without a usable
 * ratio falls back to 9:16, so that entry gives the default its label.
 */
export const RATIOS = [
  { value: "9:16", label: { en: "9:16", zh: "竖屏 9:16" } },
  { value: "16:9", label: { en: "16:9", zh: "横屏 16:9" } },
  { value: "1:1", label: { en: "1:1", zh: "方屏 1:1" } },
];

export const texts = {
  // An empty title drops out of the English sentence, quotes and all, while the Chinese one needs
  // a noun there and says "的直播" instead. It must be a string, since `undefined` would be printed
  // as a word.
  highlightGreeting: (title: string) => ({
    en: `Let's turn your livestream${title && ` "${title}"`} into a highlight reel! Which moments do you want to feature — funniest bits, peak-tip moments, or something else?`,
    zh: `咱们用你刚才${title ? `《${title}》` : "的直播"}做个精彩集锦吧！想突出哪些片段？比如「最爆笑的那一段」、「打赏高峰那几秒」或者你自己想要的任意主题。`,
  }),
  notRecorded: {
    en: "The broadcast itself was not recorded, so I'll make new pictures from what you tell me.",
    zh: "直播本身没有录像，我会按你说的重新制作画面。",
  },
  // Has no wording for an empty title, so call it with one that holds text.
  saidGreeting: (title: string) => ({
    en: `Let's make it: "${title}". Tell me more, such as a style, a length or music, or say "start".`,
    zh: `好嘞，咱们来拍「${title}」！还可以说说风格、时长或配乐，准备好了就说「开始」。`,
  }),
  photoGreeting: {
    en: 'I\'ll make it from your photo. Tell me what should happen in it, or say "start".',
    zh: "好嘞，就用你的照片来做！想让画面里发生什么？也可以直接说「开始」。",
  },
  latestPhoto: {
    en: "🖼️ A video starts from one photo, so I'll use your latest.",
    zh: "🖼️ 视频只能从一张照片开始，我会用最新发的那张。",
  },
  panel: { en: "Video studio", zh: "视频工作台" },
  ratio: { en: "Ratio", zh: "画面比例" },

  generating: { en: "Generating", zh: "正在生成视频" },
  secondsLeft: (seconds: number) => ({ en: `${seconds}s`, zh: `还需 ${seconds}s` }),
  pause: { en: "Pause", zh: "暂停" },
  pauseQuestion: { en: "Pause generation?", zh: "暂停生成？" },
  pauseHint: { en: "Progress will be saved — you can continue later.", zh: "进度会保留，可稍后从此处继续。" },
  goOn: { en: "Keep going", zh: "继续生成" },
  // The number is printed as it comes, so round it beforehand.
  paused: (percent: number) => ({ en: `⏸ Paused · ${percent}%`, zh: `⏸ 已暂停 · ${percent}%` }),
  continue: { en: "Continue", zh: "继续生成" },
  cancel: { en: "Cancel", zh: "取消任务" },
  cancelQuestion: {
    en: "Cancel this video task? Progress will be discarded.",
    zh: "取消该视频任务？已生成的进度将丢弃。",
  },
  discard: { en: "Discard it", zh: "丢弃" },
  keep: { en: "Keep it", zh: "保留" },
  clipLength: (seconds: number) => ({
    en: `The clip will be ${seconds} seconds long.`,
    zh: `视频时长将为 ${seconds} 秒。`,
  }),
  tryAgain: { en: "Try again", zh: "重试" },
  done: { en: "🎉 Video task done", zh: "🎉 视频任务完成" },
};
