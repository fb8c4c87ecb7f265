/**
 * Holds the English and Chinese wording of the chat header, its menu and the burn banner. The
 * header and menu hand this rule to useText; the banner names another.
 */
export const textRule = "translated";

export const texts = {
  chat: { en: "Chat", zh: "聊天" },
  group: { en: "Group", zh: "群组" },
  // A function because English needs a singular: 1 gives "1 member", 0 gives "0 members". Chinese
  // has one form for every count.
  memberCount: (count: number) => ({
    en: count === 1 ? "1 member" : `${count} members`,
    zh: `${count} 位成员`,
  }),
  behind: { en: "May be out of date", zh: "可能不是最新" },
  burn: { en: "Burn after reading", zh: "阅后即焚" },
  burnBanner: { en: "Burn mode on · destroyed once read", zh: "阅后即焚已开启 · 对方查看后立即销毁" },
  aiCall: { en: "AI Call", zh: "AI 通话" },
  more: { en: "More", zh: "更多" },
  addPeople: { en: "Add people", zh: "添加人员" },
  assistant: { en: "AI assistant", zh: "AI 助手" },
  translation: { en: "Live translation", zh: "实时翻译" },
  on: { en: "ON", zh: "开" },
  off: { en: "OFF", zh: "关" },
  viewMembers: { en: "View members", zh: "查看成员" },
  mute: { en: "Mute notifications", zh: "消息免打扰" },
  unmute: { en: "Unmute", zh: "取消静音" },
  clear: { en: "Clear messages", zh: "清空聊天记录" },
  leave: { en: "Leave group", zh: "退出群组" },
};
