const whoSignsIn = {
  en: "For an account that you opened with a code sent to your phone.",
  zh: "适用于用短信验证码开通的账号。",
};

export const texts = {
  title: { en: "Link account to continue", zh: "绑定账号继续" },
  reason: {
    en: "Bind a phone number to keep everything you've done so far.",
    zh: "用手机号绑定账号,保留你已经做的所有操作。",
  },
  countryCode: { en: "Country code", zh: "国家区号" },
  phone: { en: "Phone number", zh: "手机号" },
  sendCode: { en: "Send code", zh: "发送验证码" },
  smsNote: { en: "We'll text you a one-time code", zh: "我们会发送一次性短信验证码到你的手机" },
  sentTo: (phone: string) => ({ en: `Code sent to ${phone}`, zh: `验证码已发送至 ${phone}` }),
  code: { en: "Verification code", zh: "验证码" },
  verify: { en: "Verify & link", zh: "验证并绑定" },
  otherNumber: { en: "← Use a different number", zh: "← 重新输入手机号" },
  invalidPhone: { en: "Enter a valid phone number", zh: "请输入有效手机号" },
  sent: { en: "Code sent", zh: "验证码已发送" },
  sendFailed: { en: "Send failed", zh: "发送失败" },
  enterCode: { en: "Enter the code", zh: "请输入验证码" },
  signInByText: { en: "Sign in with a text message", zh: "短信验证码登录" },
  signIn: { en: "Sign in", zh: "登录" },
  whoSignsIn,
  textOrEmail: {
    en: `${whoSignsIn.en} If you signed up with an email address, sign in with that.`,
    zh: `${whoSignsIn.zh}如果你是用邮箱注册的，请改用邮箱登录。`,
  },
  welcomeBack: { en: "Welcome back", zh: "欢迎回来" },
  linked: { en: "Account linked 🎉", zh: "绑定成功 🎉" },
  verifyFailed: { en: "Verification failed", zh: "验证失败" },
};

export const phoneSignInRefusals = {
  otp_disabled: {
    en: "No account gets its sign-in codes at this number. If you signed up with your fingerprint or face, use that, your password or My AI recovery.",
    zh: "没有账号用此手机号接收登录验证码。如果你是用指纹或面容注册的，请用指纹、面容或密码登录，或通过 My AI 找回。",
  },
};
