export const texts = {
  continuesInChat: { en: "This goes on in your chat with My AI.", zh: "这件事在与 My AI 的聊天里继续。" },
  leftOut: { en: "One thing at a time. You also asked:", zh: "一次只办一件。你还说了：" },
  openChat: { en: "Open the chat", zh: "打开聊天" },
};
