/**
 * Holds the wording of the desktop's My AI chat in English and Chinese, and the rule by which
 * `useText` and `readsChinese` choose.
 */
export const textRule = "zhAndTw";

export const texts = {
  // A function, because the publisher's name sits inside the sentence. Its result is an ordinary
  // text pair, still to be put through `t`.
  caption: (publisher: string) => ({ en: `My AI · by ${publisher}`, zh: `My AI · 由 ${publisher} 出品` }),
  messageMyAI: { en: "Message My AI…", zh: "向 My AI 发消息…" },
  tellMore: { en: "Hmm, tell me more?", zh: "嗯…再说说看？" },
  answered: { en: "I have an answer for you.", zh: "我有回复给你。" },
  showReply: { en: "Show", zh: "查看" },
  friend: { en: "friend", zh: "朋友" },
  thinking: { en: "Thinking…", zh: "思考中…" },
  askAnything: { en: "Ask me anything...", zh: "问我任何事..." },
  noAttachments: { en: "Attachments coming soon", zh: "附件即将推出" },
  noAnswer: { en: "My AI could not answer", zh: "My AI 暂时无法回答" },
  tryAgain: { en: "Try again", zh: "再试一次" },
};
