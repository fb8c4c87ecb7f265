/** What several of Letterloom's screens say. */
export const mailTexts = {
  goToKyc: { en: "Go to KYC", zh: "去认证" },
  compose: { en: "Compose", zh: "写邮件" },
  noSubject: { en: "(no subject)", zh: "（无主题）" },
  otherProviders: {
    en: "Outlook · iCloud · QQ · 163 coming soon",
    zh: "未来支持 Outlook · iCloud · QQ · 163",
  },
  send: { en: "Send", zh: "发送" },
};

export const refusals = {
  kyc_required: { en: "Complete the identity check first", zh: "请先完成 KYC" },
  mailbox_disconnected: {
    en: "This mailbox is not connected. Connect it again.",
    zh: "该邮箱未连接，请重新绑定",
  },
  my_ai_stopped: {
    en: "My AI is disabled. Re-enable it on the AI Wallet page first.",
    zh: "My AI 已停用，请先在 AI 钱包页面重新启用",
  },
  answered_meanwhile: {
    en: "This email has been answered in the meantime. Press again to send this answer as well.",
    zh: "这封邮件已在此期间得到回复。如仍要发送，请再点一次。",
  },
  no_recipient: { en: "This email has no sender to reply to.", zh: "这封邮件没有可回复的发件人" },
  // PostgreSQL's state for a time that it cannot read, such as a cleared end of the active hours.
  22007: { en: "Choose both ends of the active hours.", zh: "请选择活跃时段的开始和结束时间" },
};
