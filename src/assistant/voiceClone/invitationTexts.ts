/** Apart from the recording page's, which the home page would bring along. */
export const texts = {
  invitation: { en: "Teach My AI your voice", zh: "让 My AI 学会你的声音" },
  invitationDetail: {
    en: "30-second recording → AI speaks in your voice",
    zh: "30 秒录音 → 你的 AI 用你自己的声音说话",
  },
  start: { en: "Start →", zh: "开始 →" },
  laterHint: {
    en: "💡 Want to clone your voice later? Head to Profile → Settings → Voice Cloning 🎙️",
    zh: "💡 想训练自己的声音克隆？随时去「我的 → 设置 → 语音克隆」开启 🎙️",
  },
};
