/**
 * Holds the wording for a meeting's details as English and Chinese pairs, and the rule that the
 * components pass to `useText` to choose between them.
 */
export const textRule = "zhAndTw";

export const texts = {
  backHome: { en: "Back home", zh: "返回首页" },
  details: { en: "Details", zh: "详情" },
  knowledge: { en: "Knowledge", zh: "知识库" },
  meetingNumber: { en: "Meeting number", zh: "会议号" },
  password: { en: "Password", zh: "密码" },
  inviteLink: { en: "Invite link", zh: "邀请链接" },
  // `what` is a label already in the reader's language, so only that language's half reads well.
  // "Invite link" gives "Copy invite link", and "会议号" gives "复制会议号".
  copy: (what: string) => ({ en: `Copy ${what.toLowerCase()}`, zh: `复制${what}` }),
  copyFailed: { en: "Copy failed", zh: "复制失败" },
  invite: { en: "Invite Zumi / linked-platform users", zh: "邀请 Zumi / 关联平台用户" },
  copyText: { en: "Copy text", zh: "复制文案" },
  copyAgain: { en: "Copy again", zh: "再次复制" },
  copied: { en: "Invite copied", zh: "邀请文案已复制" },
  share: { en: "Share", zh: "分享" },
  inviteHint: {
    en: "📤 Invite Zumi users / 📋 Copy text for non-Zumi users",
    zh: "📤 邀请站内 Zumi 用户 / 📋 复制文案邀请非 Zumi 用户",
  },
  callOff: { en: "Call off", zh: "取消预约" },
  callOffQuestion: { en: "Call off this meeting?", zh: "取消这次会议？" },
  nobodyIsTold: {
    en: "Whoever opens the invitation reads that it is called off. Nobody gets a message, so tell those you have invited.",
    zh: "受邀者打开邀请时会看到会议已取消，但不会收到消息，请另行通知他们。",
  },
  hasBegun: { en: "The meeting has already begun", zh: "会议已经开始" },
  startNow: { en: "🎥 Start now", zh: "🎥 现在开始" },
  enter: { en: "Enter meeting", zh: "进入会议室" },
  waiting: { en: "Waiting for host...", zh: "等待 host 开始" },
};
