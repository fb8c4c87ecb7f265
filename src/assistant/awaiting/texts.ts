/**
 * Holds the bilingual wording for the waiting panel and its mail status. The components index it
 * by language directly, as in `texts.waiting[lang]`, so each entry needs both `en` and `zh`.
 */
export const texts = {
  // A function, because the first line names the address, which the panel masks before passing it
  // in. The array's order is the order of appearance, and the last line leads into the interest
  // chips.
  intro: (address: string) => [
    {
      en: `If this address is new, a link is on its way to ${address} 📧`,
      zh: `如果该邮箱尚未注册，验证邮件正飞往 ${address} 📧`,
    },
    {
      en: "Open your inbox, tap the green button, then come back.",
      zh: "你打开邮箱，点一下那个绿色按钮，就回来见我。",
    },
    {
      en: "I'll be right here — meanwhile, what do you mostly want me to help with?",
      zh: "我在这等你 — 顺便，你平时最想让我帮你做什么？",
    },
  ],
  waiting: { en: "⏳ Waiting for you to tap the email link…", zh: "⏳ 等你点邮件里的按钮…" },
  help: { en: "Didn't get it?", zh: "没收到？" },
  resend: { en: "Resend", zh: "重发一次" },
  onItsWay: {
    en: "If this address is new, a link is on its way",
    zh: "如果该邮箱尚未注册，验证邮件正在路上",
  },
  resendFailed: { en: "Failed", zh: "发送失败" },
  haveAccount: { en: "Already have an account? ", zh: "已有账号？" },
  signIn: { en: "Sign in", zh: "登录" },
  changeEmail: { en: "Change email", zh: "换个邮箱" },
  spam: { en: "Check spam folder", zh: "查看垃圾邮件" },
  spamHint: { en: "It might be in the spam folder", zh: "可能在垃圾邮件文件夹里" },
  checkNow: { en: "Check verification status", zh: "重新检查验证状态" },
  placeholder: { en: "Say anything, I'm here...", zh: "随便说说，我陪你..." },
};
