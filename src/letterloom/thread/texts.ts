import type { Text } from "@/core/language/text";

/** By the `answered_by` of a thread. */
export const ANSWER_NOTES = new Map<string | null | undefined, Text>([
  ["owner", { en: "You have answered this email.", zh: "你已回复这封邮件。" }],
  [
    "postponed",
    {
      en: "You have asked for time. This email still awaits your answer.",
      zh: "你已请对方稍候，这封邮件仍等你答复。",
    },
  ],
  [
    "delegate",
    {
      en: "Your delegate has answered that you will read this email yourself.",
      zh: "分身已代你回复，说你会亲自看这封邮件。",
    },
  ],
]);

export const texts = {
  notFound: { en: "Email not found", zh: "邮件不存在" },
  backToInbox: { en: "Back to inbox", zh: "返回收件箱" },

  more: { en: "More", zh: "更多" },
  markRead: { en: "Mark as read", zh: "标记已读" },
  markedRead: { en: "Marked as read", zh: "已标记已读" },
  whitelist_contacts: { en: "Add to whitelist", zh: "加入白名单" },
  blacklist_contacts: { en: "Add to blacklist", zh: "加入黑名单" },

  sender: (name: string) => ({ en: `From: ${name}`, zh: `发件人：${name}` }),
  summary: { en: "Summary", zh: "邮件主旨" },
  notSummarized: { en: "Not summarized yet", zh: "尚未总结" },
  summarize: { en: "AI Summary", zh: "AI 总结" },
  summarized: { en: "Summary ready", zh: "总结完成" },

  draft: { en: "Draft 3 reply options", zh: "AI 起草 3 个回复选项" },
  drafting: { en: "Drafting…", zh: "起草中…" },
  draftAgain: { en: "Draft another", zh: "再写一封" },
  nothingDrafted: {
    en: "My AI can't draft a reply right now. You can write your own.",
    zh: "My AI 暂时无法起草回复，你可以自己写。",
  },
  pickDirection: { en: "Pick a direction", zh: "选择回复方向" },
  agree: { en: "Agree", zh: "同意" },
  decline: { en: "Decline", zh: "婉拒" },
  hold: { en: "Hold", zh: "保留" },
  recipient: (address: string) => ({ en: `To: ${address}`, zh: `收件人：${address}` }),
  answersMail: (words: string) => ({ en: `· In answer to “${words}”`, zh: `· 回复“${words}”` }),
  askToReplace: { en: "Replace what you have written?", zh: "要替换你写的内容吗？" },
  replace: { en: "Replace", zh: "替换" },
  reply: { en: "Reply", zh: "回复内容" },
  editFurther: { en: "Edit further…", zh: "可继续编辑…" },
  send: { en: "🔴 Send Email", zh: "🔴 发送邮件" },
  sending: { en: "Sending…", zh: "发送中…" },
  warning: {
    en: "⚠️ This will send a real email — cannot be undone.",
    zh: "⚠️ 邮件将真实发送到收件人 Gmail，且无法撤回。",
  },
  askToSend: { en: "Send now? Cannot be undone.", zh: "确认发送这封邮件？发送后无法撤回。" },
  sent: { en: "Sent ✓", zh: "已发送 ✓" },
  sendFailed: { en: "Send failed", zh: "发送失败" },
};
