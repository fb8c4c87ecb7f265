export const texts = {
  connecting: { en: "Connecting…", zh: "接通中…" },
  ended: { en: "Ended", zh: "已结束" },
  thinking: { en: "Thinking…", zh: "正在思考……" },
  ai_speaking: { en: "Speaking…", zh: "正在说话……" },
  user_speaking: { en: "Listening…", zh: "正在聆听……" },
  minimize: { en: "Minimize", zh: "缩小" },
  returnToCall: { en: "Return to AI call", zh: "返回 AI 通话" },
  micOn: { en: "Mic on", zh: "麦克风已开" },
  micOff: { en: "Mic off", zh: "麦克风已关" },
  micOnLabel: { en: "Mic on", zh: "麦克风开" },
  micOffLabel: { en: "Mic off", zh: "麦克风关" },
  hangUp: { en: "Hang up", zh: "挂断" },
  speaker: { en: "Speaker", zh: "免提" },
  earpiece: { en: "Earpiece", zh: "听筒" },
  cannotHear: { en: "AI can't hear you — mic is off", zh: "AI 听不到你 — 麦克风未开启" },
  recognitionFails: {
    en: "Speech recognition is not working right now. Trying again…",
    zh: "语音识别暂时不可用，正在重试…",
  },
  frameTip: {
    en: "Tip: Open in a new window, or allow mic via the lock icon.",
    zh: "提示：在新窗口打开应用，或点地址栏左侧锁形图标允许麦克风。",
  },
  retry: { en: "Retry", zh: "重新授权" },
};

/** What the assistant says when it has nothing better. */
export const stockLines = {
  openingGreeting: { en: "What can I help you with?", zh: "您有什么需要我帮你做的呢？" },
  greetingBack: {
    en: "Hey there, I'm here — what can I help you with?",
    zh: "你好呀，我在，有什么我能帮你的？",
  },
  noReply: {
    en: "Sorry, I didn't get a reply out just now. Say that again and I'll pick it up right away.",
    zh: "抱歉，我刚刚没有生成回复，你再说一次，我马上接上。",
  },
  networkTrouble: { en: "Network hiccup. Please try again.", zh: "网络好像有点问题，请再试一次。" },
};
