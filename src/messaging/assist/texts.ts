export const texts = {
  assist: { en: "AI Assist", zh: "AI 协助" },
  optimize: { en: "Polish", zh: "AI 优化" },
  translate: { en: "Translate", zh: "翻译" },
  summarize: { en: "Summary", zh: "摘要" },
  draft: { en: "AI reply", zh: "让 My AI 回" },

  typeFirst: { en: "Type something first", zh: "先输入文本" },
  noConversation: { en: "No conversation", zh: "暂无对话" },
  noInbound: { en: "No inbound message", zh: "没有可参考的来信" },
  summary: { en: "Summary", zh: "对话摘要" },
  failed: { en: "AI action failed", zh: "AI 操作失败" },
  answerReady: { en: "My AI's text is ready", zh: "My AI 的文本已写好" },
  useAnswer: { en: "Use it", zh: "使用" },
  replaced: { en: "My AI's text took the place of yours", zh: "已用 My AI 的文本替换你输入的内容" },
  undo: { en: "Undo", zh: "撤销" },
  me: { en: "Me", zh: "我" },
};

export const refusals = {
  unusable_answer: { en: "My AI could not write this.", zh: "My AI 没能写出来。" },
};

const translateTo = (target: string) =>
  `Translate the following to ${target}. Return ONLY the translation, no quotes or commentary:`;

/** What the model is told, in the language of the interface. */
export const prompts = {
  polish: {
    en: "Polish the following message to be natural, polite and clear. Return ONLY the rewritten text:",
    zh: "请优化以下消息,使其更自然、礼貌、清晰。只返回优化后的文本,不要任何解释:",
  },
  polishOutside: (label: string) => ({
    en: `Polish the following reply to a ${label} contact to be natural, polite and clear. Return ONLY the rewritten text:`,
    zh: `请优化以下要发给 ${label} 联系人的回复,使其更自然、礼貌、清晰。只返回优化后的文本,不要任何解释:`,
  }),
  translate: { en: translateTo("Chinese"), zh: translateTo("英文") },
  summarize: {
    en: "Briefly summarize the key points (3-5 bullets) of this conversation:",
    zh: "请简要总结以下对话的要点(3-5 条):",
  },
  summarizeOutside: (label: string) => ({
    en: `Briefly summarize the key points (3-5 bullets) of this ${label} conversation:`,
    zh: `请简要总结以下 ${label} 对话的要点(3-5 条):`,
  }),
  draft: {
    en: "Based on the following conversation, draft a short natural reply on my behalf. Return ONLY the reply text:",
    zh: "请基于以下对话上下文,代我起草一条简短自然的回复。只返回回复文本本身:",
  },
};
