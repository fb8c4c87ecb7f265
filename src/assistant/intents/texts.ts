export const texts = {
  continuesInChat: { en: "This goes on in your chat with My AI.", zh: "这件事在与 My AI 的聊天里继续。" },
  leftOut: { en: "One thing at a time. You also asked:", zh: "一次只办一件。你还说了：" },
  openPage: { en: "Open the page", zh: "打开页面" },
  needsPage: { en: "This is done on its own page", zh: "需要打开页面完成此操作" },
  choose: { en: "Please choose", zh: "请选择" },
  chooseOrTell: { en: "Choose one, or tell me below", zh: "请选择，或在下方输入框直接告诉我" },
  completed: { en: "✅ Done", zh: "✅ 已完成" },
  failed: { en: "That didn't work", zh: "执行失败" },
  received: { en: "Got it", zh: "已收到" },
  openChat: { en: "Open the chat", zh: "打开聊天" },
};
