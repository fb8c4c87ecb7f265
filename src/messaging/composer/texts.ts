export const texts = {
  message: { en: "Message", zh: "消息" },
  placeholder: { en: "Type a message...", zh: "输入消息..." },
  burnPlaceholder: { en: "🔥 Burn-after-read message...", zh: "🔥 阅后即焚消息..." },
  voice: { en: "Voice", zh: "语音" },
  tapToSpeak: { en: "Tap to speak", zh: "点击说话" },
  tapToStop: { en: "Tap to stop", zh: "点击停止" },
  micFailed: { en: "Could not start microphone", zh: "无法开启麦克风" },
  emoji: { en: "Emoji", zh: "表情" },
  send: { en: "Send", zh: "发送" },
  sendByKeys: { en: "Send (Ctrl/⌘ + Enter)", zh: "发送（Ctrl/⌘ + Enter）" },
  more: { en: "More", zh: "更多" },
  attachments: { en: "Attachments", zh: "附件" },
  furtherActions: { en: "Show more actions", zh: "显示更多操作" },
  zumiUsersOnly: {
    en: "Zumi users only — available after recipient joins Zumi",
    zh: "仅限 Zumi 用户互发，对方加入 Zumi 后可用",
  },
  attachmentsComingSoon: { en: "LINE attachments coming soon", zh: "LINE 附件支持开发中" },
};

/** The composer's host decides who reads Chinese, so the side is picked by a flag and not by a text rule. */
export type ComposerLanguage = "en" | "zh";
