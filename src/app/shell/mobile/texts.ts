export const textRule = "translated";

export const texts = {
  backToHome: { en: "Back to home", zh: "返回首页" },
  scan: { en: "Scan QR", zh: "扫一扫" },
  navigation: { en: "Main navigation", zh: "主导航" },
  home: { en: "Home", zh: "首页" },
  messages: { en: "Messages", zh: "消息" },
  create: { en: "Create", zh: "创建" },
  apps: { en: "Apps", zh: "应用" },
  profile: { en: "Me", zh: "我的" },
};
