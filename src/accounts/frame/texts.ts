export const texts = {
  back: { en: "Back", zh: "返回" },
  showcase: {
    lead: { en: "Talk to anyone,", zh: "跟谁都能聊，" },
    emphasis: { en: "in any language.", zh: "什么语言都行。" },
    summary: {
      en: "Chats, translated calls, a wallet and your own AI, all behind one Zumi number.",
      zh: "聊天、翻译通话、钱包和你的专属 AI，一个 Zumi 号全都有。",
    },
    translated: { en: "Dinner together on Friday?", zh: "周五一起吃晚饭吗？" },
    reply: { en: "I'd love to. Seven o'clock?", zh: "好呀，七点怎么样？" },
    assistant: { en: "Shall I draft an invitation for the group?", zh: "要我帮你写一份群邀请吗？" },
    transfer: { en: "From Lucía · for dinner", zh: "来自 Lucía · 晚餐" },
  },
};
