export const texts = {
  ready: { en: "Done! Take a look — happy with this version?", zh: "做好啦！你看看这个版本怎么样？满意吗？" },
  /** For whoever has asked for their voice, whose button may lie outside what a phone shows of the panel. */
  readyForVoice: {
    en: 'Done! Take a look — happy with this version? To hear your voice in it, tap "Add cloned voiceover" in the panel above.',
    zh: "做好啦！你看看这个版本怎么样？满意吗？要加上你的声音，点上方面板里的「用我的克隆声配音」。",
  },
  /** For whoever has made another version. The clip's preview leaves the voice out, while publishing mixes it in. */
  readyWithVoice: {
    en: "Done! Take a look — happy with this version? Your voice still says the same words as before. You can change them in the panel above.",
    zh: "做好啦！你看看这个版本怎么样？满意吗？配音说的还是上一版的话，可以在上方面板里修改。",
  },
  noCredit: { en: "⚠️ Video credit exhausted.", zh: "⚠️ 视频生成额度不足，请稍后再试。" },
  timedOut: { en: "⚠️ Video generation timed out, please retry.", zh: "⚠️ 视频生成超时，请重试。" },
  failed: (reason: { en: string; zh: string }) => ({
    en: `⚠️ Generation failed: ${reason.en}`,
    zh: `⚠️ 生成失败：${reason.zh}`,
  }),
};
