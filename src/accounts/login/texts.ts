const wrongPassword = { en: "Wrong account or password", zh: "账号或密码错误" };

export const texts = {
  signIn: { en: "Sign in", zh: "登录" },
  biometric: { en: "🔐 Biometric 1-sec sign-in", zh: "🔐 生物识别 1 秒登录" },
  providers: { en: "Sign in with Google or Apple in 1 second", zh: "用 Google 或 Apple 只需 1 秒" },
  soon: { en: "soon", zh: "即将推出" },
  comingSoon: { en: "Coming soon", zh: "即将推出" },
  orEmail: { en: "or use email", zh: "或用邮箱" },
  identifier: { en: "Zumi number / Email / Phone", zh: "Zumi号 / 邮箱 / 手机号" },
  password: { en: "Password", zh: "密码" },
  forgot: { en: "Forgot password?", zh: "忘记密码？" },
  aiRecover: { en: "or let My AI help recover my account", zh: "或 My AI 帮我找回账号" },
  noAccount: { en: "No account yet? ", zh: "还没账号？" },
  signUp: { en: "Sign up", zh: "立即注册" },

  incomplete: { en: "Enter your account and password", zh: "请输入账号和密码" },
  notFound: { en: "Account not found", zh: "找不到该账号" },
  checkIdentifier: { en: "Check your Zumi number / email / phone", zh: "请检查 Zumi号 / 邮箱 / 手机号" },
  failed: { en: "Sign-in failed", zh: "登录失败" },
  wrongPassword,
  mailCode: { en: "Email me a code", zh: "收 6 位码" },
  textCode: { en: "Text me a code", zh: "收短信验证码" },
  unverified: { en: "Your email is not verified yet", zh: "邮箱尚未验证" },
  followLink: {
    en: "Open the link in the email that we sent you, then sign in.",
    zh: "请先打开验证邮件里的链接，再登录。",
  },
  sendAgain: { en: "Send again", zh: "重新发送" },
  welcomeBack: { en: "Welcome back", zh: "欢迎回来" },
  unkept: {
    en: "This browser's storage is full or blocked. You'll be signed out when you close or reload this tab.",
    zh: "此浏览器的存储空间已满或被禁用。关闭或刷新此标签页后需要重新登录。",
  },
  biometricRefused: { en: "Biometric sign-in failed", zh: "生物识别登录失败" },
  biometricOutdated: {
    en: "Sign in with your password, and biometrics work again. If you have none, use a code sent to your email.",
    zh: "用密码登录一次，即可恢复生物识别。没有密码的话，请用邮箱验证码登录。",
  },
  biometricOfPhone: {
    en: "Use a code sent to your phone.",
    zh: "请用短信验证码登录。",
  },
  otherAccount: { en: "Other account", zh: "其他账号" },
  usePassword: { en: "Please use password", zh: "请用密码登录" },
  biometricBroke: { en: "Biometric failed", zh: "生物识别失败" },
};

export const signInRefusals = { invalid_credentials: wrongPassword };
