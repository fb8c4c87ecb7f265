export const texts = {
  enable: { en: "Enable delegate", zh: "启用分身代答" },
  enableNote: { en: "When off, all replies need your tap to send", zh: "未启用时所有邮件需你亲自点发送" },
  answer: {
    en: "The delegate only thanks the sender and says that you will read the email. Questions are still yours to answer.",
    zh: "分身只会向对方致谢，并说明你会亲自看邮件。对方提出的问题仍需你自己回复。",
  },
  threshold: { en: "Wallet threshold", zh: "钱包阈值" },
  thresholdNote: {
    en: "Emails over the cap require your manual confirmation",
    zh: "涉及金额超过上限的邮件，分身不代答，转给你确认",
  },
  available: { en: "Available", zh: "可用余额" },
  percentage: { en: "Pct", zh: "阈值百分比" },
  cap: { en: "Auto-reply cap", zh: "代答上限" },
  keywords: { en: "Forbidden keywords", zh: "禁用关键词" },
  keywordsNote: { en: "Mails containing these words skip auto-reply", zh: "包含这些词的邮件分身不代答" },
  addKeyword: { en: "Add keyword", zh: "添加关键词" },
};
