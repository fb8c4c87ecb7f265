export const textRule = "zhAndTw";

export const texts = {
  skipToContent: { en: "Skip to content", zh: "跳到主要内容" },
  backToHome: { en: "Back to home", zh: "返回首页" },
  aiCallHint: { en: "AI Call · Speak once, world understands", zh: "AI Call · 你说一句，世界就懂" },
  scan: { en: "Scan", zh: "扫一扫" },
  notifications: { en: "Notifications", zh: "通知" },
  wallet: { en: "Wallet", zh: "钱包" },
  settings: { en: "Settings", zh: "设置" },
  signOut: { en: "Sign out", zh: "退出" },
  signOutHint: { en: "Sign out", zh: "退出登录" },
  profile: { en: "Profile", zh: "个人主页" },
  signIn: { en: "Sign in", zh: "登录" },
  signUp: { en: "Sign up", zh: "注册" },
  myAIFailed: { en: "Could not open My AI chat", zh: "无法打开 My AI 对话" },

  back: { en: "Back", zh: "返回" },
  backHelp: {
    en: "Go back to the previous page (browser history).",
    zh: "返回上一页（浏览器历史后退一步）。",
  },
  fullscreen: { en: "Fullscreen", zh: "全屏" },
  fullscreenHelp: {
    en: "Open the current page in a new tab in fullscreen.",
    zh: "在新标签页中以全屏方式打开当前页面。",
  },
  home: { en: "Home", zh: "首页" },
  homeHelp: { en: "Return to the home page (My AI main chat).", zh: "回到首页（My AI 主聊天界面）。" },
  hideRight: { en: "Hide right", zh: "隐藏右栏" },
  showRight: { en: "Show right", zh: "显示右栏" },
  rightPanel: { en: "Right panel", zh: "右栏" },
  rightPanelHelp: {
    en: "Show or hide the right context panel (button help, AI tips, etc.).",
    zh: "显示/隐藏右侧上下文栏（含按钮说明、AI 建议等）。",
  },

  appsHub: { en: "Apps Hub", zh: "应用中心" },
  pickAnApp: { en: "Pick any app on the left to open it here.", zh: "在左栏选择任意应用，内容将在此显示。" },

  close: { en: "Close", zh: "关闭" },
  startConversation: { en: "Start a new conversation", zh: "发起新对话" },
  newChat: { en: "New Chat", zh: "新聊天" },
  newChatHint: { en: "1-on-1 messaging", zh: "一对一私聊" },
  newGroup: { en: "New Group", zh: "新群组" },
  newGroupHint: { en: "Up to 500 members", zh: "最多 500 人" },
  smartDial: { en: "Smart Dial", zh: "智能拨号" },
  smartDialHint: { en: "Dial a Zumi number", zh: "用 Zumi 号呼叫" },
  videoMeeting: { en: "Video Meeting", zh: "视频会议" },
  videoMeetingHint: { en: "Schedule · translate", zh: "预约 · 可选翻译" },
};
