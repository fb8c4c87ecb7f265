export const texts = {
  linkExpired: {
    en: "Verification link expired or invalid. Please sign in again.",
    zh: "验证链接已过期或无效,请重新登录",
  },
  linkSpent: (account: string) => ({
    en: `This link no longer works. You are signed in already, as ${account}.`,
    zh: `此链接已失效。你已登录 ${account}。`,
  }),
  openLink: {
    title: { en: "Continue from your email?", zh: "继续邮件中的操作？" },
    line: {
      en: "We mailed you this link. It signs you in, and works only once.",
      zh: "这是我们发到你邮箱的链接，点击后即可登录，仅可使用一次。",
    },
    confirm: { en: "Continue", zh: "继续" },
  },
  switchAccount: {
    title: { en: "Switch to another account?", zh: "切换到另一个账号？" },
    line: (account: string) => ({
      en: `This link signs you out of your current account and in as ${account}. Go on only if that account is yours.`,
      zh: `此链接会退出当前账号，并登录 ${account}。请确认该账号属于你本人。`,
    }),
    confirm: { en: "Switch account", zh: "切换账号" },
  },
  openAccount: {
    title: { en: "Sign in to this account?", zh: "登录此账号？" },
    line: (account: string) => ({
      en: `This link signs you in as ${account}. Go on only if that account is yours.`,
      zh: `此链接将登录 ${account}。请确认该账号属于你本人。`,
    }),
    confirm: { en: "Sign in", zh: "登录" },
  },
  password: {
    title: { en: "One last step", zh: "最后一步" },
    line: {
      en: "Your email is verified. Now set your password here, so that only you can sign in.",
      zh: "邮箱已验证。请在此设置密码，确保只有你能登录。",
    },
    field: { en: "Your password", zh: "你的密码" },
    submit: { en: "Save password", zh: "保存密码" },
    tooShort: { en: "Password must be at least 6 characters", zh: "密码至少 6 位" },
  },
  callback: {
    title: { en: "Activating your account...", zh: "正在激活您的账号..." },
    line: { en: "Hang tight, redirecting you in a moment", zh: "请稍候,马上为您跳转" },
    welcome: { en: "🎉 Welcome to Zumi!", zh: "🎉 欢迎加入 Zumi!" },
  },
  working: {
    title: { en: "Activating your account...", zh: "正在激活账号..." },
    line: { en: "Hang tight", zh: "请稍候" },
  },
  ready: {
    title: { en: "Email verified!", zh: "邮箱已验证！" },
    app: {
      en: "If you have the Zumi Chat app installed, it should now sign you in automatically.",
      zh: "如果你打开了 Zumi Chat App，它应该会自动登录。",
    },
    tab: {
      en: "Otherwise, return to the tab where you signed up — it will redirect automatically.",
      zh: "或者，请回到原来的注册页面 — 它会自动跳转。",
    },
    continue: { en: "Continue in this browser", zh: "在此浏览器继续" },
  },
  elsewhere: {
    line: {
      en: "Sign in with the password that you chose after opening the link. If you chose none there, we'll mail you a link for it.",
      zh: "请用打开链接后设置的密码登录。如果当时没有设置，我们可以发一封设置密码的邮件给你。",
    },
    signIn: { en: "Sign in", zh: "登录" },
    mailLink: { en: "Mail me a password link", zh: "发邮件设置密码" },
    mailed: { en: "Link sent. Check your inbox", zh: "已发送，请查收邮件" },
  },
  notYet: { en: "Not verified yet", zh: "尚未验证" },
  clickLinkFirst: { en: "Please click the link in your email first", zh: "请先点击邮件里的链接" },
};
