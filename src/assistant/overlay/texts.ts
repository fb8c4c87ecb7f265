/**
 * Holds the overlay's wording in English and Chinese. An entry is a pair keyed by `en` and `zh`:
 * the panel and the welcome index it with a language, while the failure toast hands the whole pair
 * to the translating function.
 */
export const texts = {
  back: { en: "Back to floating", zh: "返回悬浮" },
  collapse: { en: "Collapse to floating", zh: "收回悬浮" },
  close: { en: "Close", zh: "关闭" },
  openFailed: { en: "Failed to open", zh: "打开失败" },
  welcome: {
    hello: { en: "Welcome to the Zumi family! 🎉", zh: "欢迎成为 Zumi 的人！🎉" },
    // A function, because the number stands in the middle of the sentence. It returns the same
    // kind of pair as `active`, so the welcome can use either one without telling them apart.
    number: (number: string) => ({
      en: `Your Zumi number is ${number} — remember it, it's your ID.`,
      zh: `你的 Zumi 号是 ${number}，请记住 —— 它就是你的 ID。`,
    }),
    active: { en: "Your account is now active.", zh: "账号已激活。" },
    profile: {
      en: "When you have a moment, head to Profile to add a username, phone or email, and set a password 🔐",
      zh: "方便时去 Profile 完善一下：用户名、手机或邮箱，再设个密码 🔐",
    },
    assistant: {
      en: "I'm officially your assistant now — call on me anytime.",
      zh: "我现在真的是你的助手了，随时叫我。",
    },
    phone: { en: "Oh — install Zumi on your phone too,", zh: "对了 —— 把 Zumi 装到手机上吧，" },
    anytime: {
      en: "so we can hang out anytime, easier for both of us 😊",
      zh: "我们就能随时见面，你方便我也方便 😊",
    },
    install: { en: "📲 Install Zumi on your phone", zh: "📲 把 Zumi 装到手机" },
    comeBack: { en: "Come find me once it's installed 👋", zh: "记得装好回来找我 👋" },
    later: { en: "Maybe later →", zh: "稍后再说 →" },
    /** In the phone app, where nothing is left to install. */
    start: { en: "Let's go →", zh: "开始吧 →" },
  },
};
