export const texts = {
  incoming: { en: "Incoming Call", zh: "来电" },
  video: { en: "📹 Video Call", zh: "📹 视频通话" },
  voice: { en: "🔊 Voice Call", zh: "🔊 语音通话" },
  tongsheng: { en: "🔊 Interpreter Call", zh: "🔊 同声传译通话" },
  fenshen: { en: "👤 Avatar Call", zh: "👤 分身通话" },
  voiceIsLent: {
    en: "If you accept, your cloned voice will be used to speak the translation of what you say.",
    zh: "接听后，将使用你的克隆声音朗读你所说内容的译文。",
  },
  reject: { en: "Reject", zh: "拒接" },
  accept: { en: "Accept", zh: "接听" },
  missingInfo: { en: "Missing call info", zh: "通话信息缺失" },
};
