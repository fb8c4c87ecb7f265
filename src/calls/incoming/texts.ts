export const texts = {
  incoming: { en: "Incoming Call", zh: "来电" },
  video: { en: "📹 Video Call", zh: "📹 视频通话" },
  voice: { en: "🔊 Voice Call", zh: "🔊 语音通话" },
  tongsheng: { en: "🔊 Interpreter Call", zh: "🔊 翻译通话" },
  fenshen: { en: "👤 Avatar Call", zh: "👤 分身通话" },
  voiceIsLent: {
    en: "If you accept, the caller hears your words translated, in your cloned voice.",
    zh: "接听后，对方听到的译文将使用你的克隆声音。",
  },
  reject: { en: "Reject", zh: "拒接" },
  accept: { en: "Accept", zh: "接听" },
  answeredElsewhere: { en: "Answered on another device", zh: "已在其他设备上接听" },
  isOver: { en: "The caller has hung up", zh: "对方已挂断" },
  missingInfo: { en: "Missing call info", zh: "通话信息缺失" },
};
