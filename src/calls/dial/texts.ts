export const texts = {
  slogan: { en: "You say it. The world gets it.", zh: "你说一句，世界就懂" },
  market: { en: "Want a premium number? → 🔢 Number Market", zh: "想要靓号？→ 🔢 号码市场" },

  history: { en: "Recent calls", zh: "最近通话" },
  noHistory: { en: "No call history", zh: "暂无通话记录" },
  outgoing: { en: "↗️ Outgoing", zh: "↗️ 已拨出" },
  incoming: { en: "↘️ Incoming", zh: "↘️ 来电" },
  missed: { en: "Missed", zh: "未接听" },
  message: { en: "Message", zh: "发消息" },
  profile: { en: "Profile", zh: "资料" },

  placeholder: { en: "Enter Zumi number", zh: "输入 Zumi 号码" },
  ownAI: { en: "Will connect to your own My AI", zh: "将连接你自己的 My AI" },

  linkedCall: (number: string) => ({ en: `Call ${number}?`, zh: `呼叫 ${number}？` }),
  linkedCallNote: { en: "A link asks to start this call.", zh: "此通话由链接发起，请确认后再拨打。" },
  callNow: { en: "Call now", zh: "立即呼叫" },

  chooseVideo: { en: "Choose Video Call Type", zh: "选择视频通话类型" },
  plainVideo: { en: "Video Call", zh: "普通视频通话" },
  plainVideoHint: { en: "Agora real-time video", zh: "Agora 实时视频" },
  translatedVideo: { en: "Translation Video Call", zh: "翻译视频通话" },
  translatedVideoHint: { en: "Real video + standard voice translation", zh: "真人视频 + 标准声翻译" },
  cloneVideo: { en: "Clone Video Call", zh: "克隆视频通话" },
  cloneVideoHint: { en: "Real video + cloned voice translation", zh: "真人视频 + 克隆声翻译" },
};
