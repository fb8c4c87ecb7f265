/**
 * Supplies the wording for the compose page and its attachment sheet. The page shows notYet as a
 * standing warning, and sending goes through incomplete or askToSend, then sendingSoon with
 * notSent as its description. If real sending is added, these belong together and have to change
 * together.
 */
export const texts = {
  notYet: {
    en: "New emails can't be sent from here yet: write them in Gmail. Emails that you have received can be answered.",
    zh: "目前还不能从这里发送新邮件，请在 Gmail 中撰写。收到的邮件可以直接回复。",
  },
  from: { en: "From", zh: "发件人" },
  noAccount: { en: "No Gmail account connected", zh: "尚未绑定 Gmail" },
  to: { en: "To", zh: "收件人" },
  toPlaceholder: { en: "email or Zumi number", zh: "邮箱地址或 Zumi 号" },
  zumiUser: {
    en: "✨ This is a Zumi user — send via Zumi chat (free, with red packet)",
    zh: "✨ 该用户也是 Zumi 用户。可在 Zumi 聊天框发送（推荐 · 免费 · 可附红包）",
  },
  subject: { en: "Subject", zh: "主题" },
  subjectPlaceholder: { en: "Subject", zh: "邮件主题" },
  body: { en: "Write your email…", zh: "在这里输入邮件正文…" },
  incomplete: { en: "Fill recipient / subject / body", zh: "请填写收件人 / 主题 / 正文" },
  askToSend: { en: "Send now? Cannot be undone.", zh: "确认发送？发送后无法撤回。" },
  sendingSoon: { en: "🚀 Email sending coming soon", zh: "🚀 邮件发送即将上线" },
  notSent: { en: "This email was not sent.", zh: "这封邮件没有发出。" },

  attach: { en: "Add attachment", zh: "添加附件" },
  attachHint: {
    en: "Tap + to attach photo / file / Quon Red Packet / Voice Clone",
    zh: "点 + 添加图片 / 文件 / Quon 红包 / 克隆语音",
  },
  sheetTitle: { en: "Add Attachment", zh: "添加附件" },
  // Puts the raw key into both languages, so "photo" gives "Selected: photo (placeholder)". The
  // sheet passes on only the keys of kinds that are not marked comingSoon.
  selected: (key: string) => ({ en: `Selected: ${key} (placeholder)`, zh: `已选择：${key}（演示占位）` }),
  isNew: { en: "NEW", zh: "新" },
  comingSoon: { en: "🚀 Coming Soon", zh: "🚀 即将上线" },
  back: { en: "Back", zh: "返回" },
};
