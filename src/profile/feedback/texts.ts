/**
 * The wording of the feedback form in English and Chinese. The form's hook hands the rule to
 * `useText` and gets back the function that picks a language from an entry. Entries that need a
 * value are functions, which have to be called first, as in `t(texts.submitted(ticketId))`.
 */
export const textRule = "zhAndTw";

/**
 * The keys `bug`, `suggest`, `feature` and `other` equal the values of `FeedbackType`, so a type
 * can serve as the key of its own label.
 */
export const texts = {
  title: { en: "Feedback", zh: "意见反馈" },
  type: { en: "Type", zh: "反馈类型" },
  bug: { en: "Bug", zh: "Bug" },
  suggest: { en: "Idea", zh: "建议" },
  feature: { en: "Feature", zh: "需求" },
  other: { en: "Other", zh: "其他" },
  summary: { en: "Title", zh: "标题" },
  summaryHint: { en: "One-line summary", zh: "一句话概括" },
  description: { en: "Description", zh: "描述" },
  descriptionHint: {
    en: "What happened / expected / steps to reproduce",
    zh: "发生什么 / 期望什么 / 重现步骤",
  },
  attached: { en: "Auto-attached", zh: "自动附带" },
  path: { en: "Path", zh: "路径" },
  user: { en: "User", zh: "用户" },
  device: { en: "Device", zh: "设备" },
  attachOperations: (count: number) => ({
    en: `Attach last ${count} ops log`,
    zh: `附上最近 ${count} 步操作日志`,
  }),
  submit: { en: "Submit feedback", zh: "提交反馈" },
  submitting: { en: "Submitting…", zh: "提交中…" },
  promise: {
    en: "We respond within 24h · critical bugs in 4h",
    zh: "我们会在 24h 内回复进度 · 严重 bug 4h 内修复",
  },
  // The address is an argument because the form chooses between two mailboxes by where the user
  // came from.
  byMail: (mailbox: string) => ({
    en: `You are not signed in, so your message goes by e-mail, to ${mailbox}.`,
    zh: `你尚未登录，内容将以邮件发送至 ${mailbox}`,
  }),
  writeMail: { en: "Send by e-mail", zh: "用邮件发送" },
  signIn: { en: "Sign in instead", zh: "改为登录后提交" },
  logInFirst: { en: "Please log in first", zh: "请先登录" },
  // The id comes from the finished deed, so after a repeat it is that of the stored ticket.
  submitted: (ticketId: string) => ({
    en: `✅ Submitted ${ticketId}`,
    zh: `✅ 已上报 ${ticketId} · 处理进度会通知你`,
  }),
  failed: (reason: string) => ({ en: `Failed: ${reason}`, zh: `提交失败 · ${reason}` }),
};
