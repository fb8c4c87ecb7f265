export const textRule = "anyZh";

export const texts = {
  idle: { en: "Preparing...", zh: "准备中..." },
  calling: { en: "Calling...", zh: "呼叫中..." },
  connected: { en: "Connected", zh: "通话中" },
  disconnected: { en: "Disconnected", zh: "已断开" },
  unanswered: { en: "No answer", zh: "对方未接听" },
  error: { en: "Connection failed", zh: "连接失败" },

  untranslated: {
    en: "Translation isn't working. They get your own words",
    zh: "翻译暂时不可用，对方收到的是你的原话",
  },
  muted: { en: "You are muted", zh: "你已静音" },
  allowMicrophone: {
    en: "Click the 🔒 icon in Chrome's address bar → Allow microphone",
    zh: "点击 Chrome 地址栏左侧的 🔒 图标 → 允许麦克风",
  },
  changeLanguage: { en: "Change translation language", zh: "更改翻译语言" },

  theirVoice: { en: "Their voice", zh: "对方原音" },
  theirVoiceVolume: { en: "Their voice volume", zh: "对方原音音量" },
  close: { en: "Close", zh: "关闭" },
  silent: { en: "Mute", zh: "静音" },
  background: { en: "Bg", zh: "背景" },
  full: { en: "Full", zh: "原音" },

  mute: { en: "Mute", zh: "静音" },
  muteMicrophone: { en: "Mute microphone", zh: "麦克风静音" },
  unmute: { en: "Unmute", zh: "取消静音" },
  speaker: { en: "Speaker", zh: "免提开" },
  earpiece: { en: "Earpiece", zh: "听筒" },
  end: { en: "End call", zh: "挂断" },
  camera: { en: "Camera", zh: "摄像头" },
};
