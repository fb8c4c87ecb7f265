export const textRule = "zhAndTw";

export const texts = {
  caption: (publisher: string) => ({ en: `My AI · by ${publisher}`, zh: `My AI · 由 ${publisher} 出品` }),
  messageMyAI: { en: "Message My AI…", zh: "向 My AI 发消息…" },
  opening: { en: "Opening that for you…", zh: "好的，正在为你打开…" },
  tellMore: { en: "Hmm, tell me more?", zh: "嗯…再说说看？" },
  showReply: { en: "Show", zh: "查看" },
  friend: { en: "friend", zh: "朋友" },
  thinking: { en: "Thinking…", zh: "思考中…" },
  askAnything: { en: "Ask me anything...", zh: "问我任何事..." },
  noAttachments: { en: "Attachments coming soon", zh: "附件即将推出" },
  networkHiccup: { en: "Network hiccup, try again", zh: "网络打嗝，再试一次" },
};
