export const texts = {
  ready: { en: "Done! Take a look — happy with this version?", zh: "做好啦！你看看这个版本怎么样？满意吗？" },
  noCredit: { en: "⚠️ Video credit exhausted.", zh: "⚠️ 视频生成额度不足，请稍后再试。" },
  timedOut: { en: "⚠️ Video generation timed out, please retry.", zh: "⚠️ 视频生成超时，请重试。" },
  failed: (reason: { en: string; zh: string }) => ({
    en: `⚠️ Generation failed: ${reason.en}`,
    zh: `⚠️ 生成失败：${reason.zh}`,
  }),
};
