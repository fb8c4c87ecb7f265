/**
 * Holds the guest chat's wording, with English and Chinese side by side under the keys en and zh,
 * so that a caller picks by language: texts.tellMore[language] stands in for an empty answer from
 * the server. The avatar suggestion contains a keyword of the image gate in both languages, so
 * detectGuestIntent reads it as image.
 */
export const texts = {
  opening: [
    { en: "Hey 👋 I'm My AI, your sidekick.", zh: "嗨 👋 我是 My AI，你的专属助手。" },
    {
      en: "Play around — translate, write, draw, anything goes.",
      zh: "随便玩玩 — 翻译、写段子、生图，啥都能来。",
    },
    {
      en: "No login needed — just tell me what you want. Want to sign up? I can help with that too.",
      zh: "不用登录，直接跟我说就行。如果您想注册，我也可以帮你。",
    },
  ],
  suggestions: [
    { emoji: "🌐", en: 'Translate "Hello" to Japanese', zh: "翻译「你好」到日文" },
    { emoji: "✍", en: "Write a bio for me", zh: "帮我写段自我介绍" },
    { emoji: "🎨", en: "Generate me an avatar", zh: "给我生张头像" },
  ],
  inviteCode: { en: "Invite code", zh: "邀请码" },
  placeholder: { en: "Message My AI…", zh: "向 My AI 发消息…" },
  thinking: { en: "Thinking…", zh: "思考中…" },
  tellMore: { en: "Hmm, tell me more?", zh: "嗯…再说说看？" },
  networkHiccup: { en: "Network hiccup, try again", zh: "网络打嗝，再试一次" },
  // A function, because the number varies: remaining(3).en starts with "3 more turns".
  remaining: (turns: number) => ({
    en: `${turns} more turns · sign up to keep, else auto-deleted in 7 days`,
    zh: `还能聊 ${turns} 轮 · 注册后保存为永久历史，否则 7 天后自动删除`,
  }),
  clear: { en: "Clear", zh: "清空" },
  clearChat: { en: "Clear chat", zh: "清空聊天" },
  clearQuestion: { en: "Clear all chat history?", zh: "清空所有聊天记录？" },
  cleared: { en: "Cleared", zh: "已清空" },
  clearFailed: { en: "Failed to clear", zh: "清空失败" },
  toLogin: { en: "Sign up / Sign in →", zh: "注册 / 登录 →" },
};
