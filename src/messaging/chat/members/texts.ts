export const texts = {
  members: (count: number) => ({ en: `Members (${count})`, zh: `群成员 (${count})` }),
  me: { en: " (Me)", zh: " (我)" },
  add: { en: "Add", zh: "添加" },
  remove: { en: "Remove", zh: "移出" },
  leaveGroup: { en: "Leave Group", zh: "退出群组" },
  addPeople: { en: "Add people", zh: "添加人员" },
  search: { en: "Search Zumi number / name / phone", zh: "搜索 Zumi 号 / 名字 / 手机" },
  typeMore: { en: "Type at least 2 characters to search", zh: "至少输入 2 个字符开始搜索" },
  noMatch: { en: "No matching users", zh: "未找到匹配用户" },
  addFailed: { en: "Failed to add", zh: "添加失败" },
  added: (name: string) => ({ en: `Added ${name}`, zh: `已添加 ${name}` }),
  removeQuestion: (name: string) => ({ en: `Remove ${name} from group?`, zh: `将 ${name} 移出群组?` }),
  removeIsFinal: {
    en: "Even if they are added again, they will no longer see what was written before.",
    zh: "即使之后重新邀请，对方也看不到此前的消息。",
  },
  removed: (name: string) => ({ en: `Removed ${name}`, zh: `已移出 ${name}` }),
  leaveQuestion: { en: "Leave this group?", zh: "确定退出该群组?" },
  leaveIsFinal: {
    en: "You will no longer see its messages, not even if you are added again.",
    zh: "退出后将看不到群内消息，重新加入也无法恢复。",
  },
  leave: { en: "Leave", zh: "退出" },
  assistant: { en: "Your personal AI assistant", zh: "你的私人 AI 助手" },
  user: { en: "User", zh: "用户" },
  call: { en: "Call", zh: "通话" },
  continueChat: { en: "Continue chat", zh: "继续聊天" },
};

export const removalRefusals = {
  NO_ROWS: { en: "Only the group's owner can remove members", zh: "只有群主可以移出成员" },
};

export const memberRefusals = {
  forbidden: { en: "You are not in this conversation.", zh: "你不在该会话中" },
  personal_chat: { en: "Nobody can be added to this conversation.", zh: "此会话不能添加成员" },
  not_found: { en: "This user does not exist.", zh: "该用户不存在" },
  has_left: {
    en: "This person has left the group twice and can't be added again.",
    zh: "对方已两次退出该群，不能再次添加",
  },
  group_full: { en: "A group has at most 500 members.", zh: "群成员最多 500 人" },
  reserved_name: {
    en: "That is a name of the app itself. Please give the group another.",
    zh: "这是应用自身使用的名称，请为群组另取一个",
  },
};
