export const texts = {
  loadingNumber: { en: "Loading your Zumi number, please try again", zh: "正在加载你的Zumi号码，请稍后重试" },
  enterNumber: { en: "Enter a Zumi number first", zh: "请输入Zumi号码" },
  ownNumber: { en: "Cannot call yourself", zh: "不能拨打自己" },
  checkFailed: { en: "Failed to check call status. Please try again", zh: "检查通话状态失败，请重试" },
  busy: { en: "User is busy", zh: "对方正在通话中" },
  notAccepted: { en: "This person is not accepting your calls", zh: "对方已拒收你的来电" },
  tooManyRings: { en: "Too many calls. Please wait a minute", zh: "呼叫过于频繁，请一分钟后再试" },
  enoughToday: {
    en: "They have not answered. You can call again tomorrow, or once they have called you",
    zh: "对方一直未接听。请明天再试，或等对方来电",
  },
  ringsYou: { en: "They are calling you right now", zh: "对方正在呼叫你" },
  startFailed: { en: "Failed to start call. Please try again", zh: "发起通话失败，请重试" },
};
