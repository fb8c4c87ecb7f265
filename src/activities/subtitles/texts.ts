export const texts = {
  translation: { en: "Translation", zh: "翻译" },
  switchFailed: { en: "Translation could not be switched", zh: "未能切换翻译" },
  subtitles: { en: "Subtitles", zh: "字幕" },
  speaker: { en: "Speaker", zh: "发言人" },
};
