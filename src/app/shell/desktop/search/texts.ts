export const textRule = "zhAndTw";

export const texts = {
  placeholder: { en: "Search Zumi users by name or Zumi number", zh: "搜索 Zumi 用户：昵称或 Zumi 号" },
  clear: { en: "Clear", zh: "清除" },
  search: { en: "Search", zh: "搜索" },
  searching: { en: "Searching…", zh: "搜索中…" },
  tooShort: { en: "Type at least 2 characters", zh: "请输入至少 2 个字符" },
  signInToFind: { en: "Sign in to find people", zh: "登录后即可查找用户" },
  nobody: { en: "No Zumi users found", zh: "没有找到 Zumi 用户" },
  openFailed: { en: "Failed to open chat", zh: "无法打开聊天" },
};
