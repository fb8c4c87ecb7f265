/**
 * Holds the wording for starting chats and meetings, as pairs of English and Chinese, shared by
 * the sheet, the route and the pages for new chats.
 */
export const texts = {
  newConversation: { en: "New Conversation", zh: "新对话" },
  newChat: { en: "New Chat", zh: "新聊天" },
  newChatHint: { en: "1-on-1 messaging", zh: "一对一私聊" },
  newGroup: { en: "New Group", zh: "新群组" },
  newGroupHint: { en: "Up to 500 members · multi-way", zh: "最多500人 · 多向群聊" },
  videoConference: { en: "Video Conference", zh: "视频会议" },
  videoConferenceHint: { en: "Schedule · optional AI translation", zh: "预约会议 · 可选 AI 翻译" },
  joinMeeting: { en: "Join Meeting", zh: "加入会议" },
  joinMeetingHint: { en: "Enter meeting # + password", zh: "输入会议号 + 密码" },

  signInToFind: { en: "Sign in to find people", zh: "登录后即可查找用户" },
  signIn: { en: "Sign in", zh: "登录" },

  next: { en: "Next", zh: "下一步" },
  create: { en: "Create", zh: "创建" },
  groupName: { en: "Group Name", zh: "群名称" },
  groupNamePlaceholder: { en: "Enter group name", zh: "请输入群名称" },
  description: { en: "Description (optional)", zh: "群简介(可选)" },
  // The 500 is written out here and again in `newGroupHint`, so a change has to touch both.
  selected: (count: number) => ({ en: `Selected ${count}/500`, zh: `已选择 ${count}/500` }),
  // Names a member's chip for screen readers, since tapping it removes that person.
  removeMember: (name: string) => ({ en: `Remove ${name}`, zh: `移除 ${name}` }),
};
