export const texts = {
  searchUsers: { en: "Search by name or Zumi number", zh: "搜索用户名或Zumi号" },
  findSomeone: { en: "Find someone", zh: "查找用户" },
  searchHint: { en: "Type at least 2 characters to search", zh: "至少输入 2 个字符开始搜索" },
  noUsers: { en: "No users found", zh: "没有找到用户" },
  tooLong: (excess: number) => ({
    en: `This message is too long. Shorten it by ${excess} ${excess === 1 ? "character" : "characters"}.`,
    zh: `消息过长，请删减 ${excess} 个字符。`,
  }),
  firstTextNotSent: { en: "Your message wasn't sent", zh: "消息未能发送" },
};
