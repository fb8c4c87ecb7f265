/**
 * Holds the wording of the registration screens in English and Chinese. A leaf is a pair of en and
 * zh, or a function that builds such a pair, and t picks the language on rendering. Some entries
 * are pieces of one sentence: wait.sentTo, the address and wait.instructions are set side by side,
 * so the space at the end of the first and the full stop at the start of the last must stay.
 * Numbers such as the 6 in form.shortPassword are plain text and don't follow MIN_PASSWORD_LENGTH,
 * so a change there has to be made here by hand.
 */
export const texts = {
  email: { en: "Email", zh: "邮箱" },
  emailField: { en: "📧 Your email", zh: "📧 你的邮箱" },
  inviteField: { en: "Invite code (optional)", zh: "邀请码（可选）" },
  invite: {
    form: { en: "An invite code has 11 digits", zh: "邀请码为 11 位数字" },
    unknown: {
      en: "We can't tell whose code this is. Please check it: a correct one still counts.",
      zh: "未能查到该邀请码的主人，请核对；如无误，仍然有效",
    },
    // A function, because the name is known only once the inviter has been looked up. InviterNote
    // passes the display name, or the number where that name is empty, so the line does not end in
    // nothing. With "Ann" the result is "Invited by Ann" in English and "邀请人：Ann" in Chinese,
    // returned as a pair that t can take like any fixed entry. It is not reached while the lookup
    // has no answer yet, when no note is shown, nor when the answer is null, when invite.unknown
    // is shown instead.
    by: (name: string) => ({ en: `Invited by ${name}`, zh: `邀请人：${name}` }),
  },
  recommended: { en: "Recommended", zh: "推荐" },
  haveAccount: { en: "Already have an account? ", zh: "已有账号？" },
  signIn: { en: "Sign in", zh: "登录" },
  failed: { en: "Registration failed", zh: "注册失败" },
  verified: { en: "✅ Email verified", zh: "✅ 邮箱已验证" },
  invalid: {
    email: { en: "Please enter a valid email", zh: "请输入有效的邮箱" },
    phone: { en: "Please enter a valid phone number", zh: "请输入有效的手机号" },
  },

  start: {
    title: { en: "Create your account", zh: "创建你的账号" },
    biometric: { en: "🔐 Biometric signup", zh: "🔐 生物识别注册" },
    biometricCaption: { en: "1-tap signup · no email verification", zh: "1 秒注册 · 无需验证邮箱" },
    or: { en: "or", zh: "或" },
    withEmail: { en: "Start with your email", zh: "用邮箱开始" },
    continue: { en: "Continue", zh: "继续" },
  },

  biometric: {
    title: { en: "Biometric signup", zh: "生物识别注册" },
    note: {
      en: "Enter an email or phone for recovery only · no verification sent · but it MUST be correct or you cannot reset your password.",
      zh: "填写邮箱或手机号用于找回账号 · 不会发验证码 · 但请务必填正确，否则无法找回密码。",
    },
    contactKind: { en: "Recovery contact", zh: "找回方式" },
    phone: { en: "Phone", zh: "手机号" },
    contact: {
      email: { en: "Your email (for recovery)", zh: "你的邮箱（用于找回）" },
      phone: { en: "Your phone (for recovery)", zh: "你的手机号（用于找回）" },
    },
    password: {
      en: "Password (optional · set later in Profile)",
      zh: "密码（可选 · 留空可稍后在「我的」里设置）",
    },
    phoneGetsNoCodes: {
      en: "We send no codes to this number. If you lose this device, you need a password to get back in.",
      zh: "此号码不会收到验证码。如果丢失本设备，需要凭密码才能重新登录。",
    },
    submit: { en: "🔐 Sign up & bind biometric", zh: "🔐 注册并绑定指纹/Face ID" },
    shortPassword: {
      en: "Password must be ≥6 chars (or leave blank)",
      zh: "密码至少 6 位（或留空稍后设置）",
    },
    unsupported: { en: "Fingerprint / Face ID not supported on this device", zh: "此设备不支持指纹/面容" },
    useEmail: { en: "Please use email signup instead", zh: "请改用邮箱注册" },
    taken: { en: "Already registered — please sign in", zh: "该账号已注册，请直接登录" },
    noSession: { en: "Registration failed: please contact support", zh: "注册失败：请联系支持" },
    begun: {
      en: "A sign-up with this address is waiting for its email. Finish it with the code or link in there.",
      zh: "该邮箱的注册正在等待验证，请用邮件中的验证码或链接完成",
    },
    notBound: { en: "Fingerprint / Face ID binding failed", zh: "指纹/Face ID 绑定失败" },
    retry: {
      en: "Make sure your device has biometrics set up, then retry.",
      zh: "请确认设备已开启指纹或面容并重试。",
    },
    bound: { en: "✅ Biometric bound", zh: "✅ 生物识别已绑定" },
    passwordTip: {
      en: "Tip: you can set a password later in Profile",
      zh: "提示：可稍后在「我的」里补设密码",
    },
    setPassword: { en: "Set now", zh: "立即设置" },
  },

  method: {
    title: { en: "How would you like to verify?", zh: "用哪种方式验证你？" },
    back: { en: "Back to change email", zh: "返回改邮箱" },
    biometric: {
      name: { en: "Biometric", zh: "生物识别" },
      caption: {
        en: "1-tap sign-in · most secure (Fingerprint / Face ID)",
        zh: "1 秒登录 · 最安全（指纹/Face ID）",
      },
    },
    password: {
      name: { en: "Set a password", zh: "设密码" },
      caption: { en: "Classic · email + password", zh: "传统 · 邮箱 + 密码" },
    },
    code: {
      name: { en: "6-digit code", zh: "收 6 位码" },
      caption: { en: "Code to your inbox · no password", zh: "邮箱收验证码 · 无需密码" },
    },
  },

  code: {
    title: { en: "Enter the 6-digit code", zh: "输入 6 位验证码" },
    sentTo: { en: "Sent to ", zh: "已发送到 " },
    verify: { en: "Verify", zh: "验证" },
    resend: { en: "Resend code", zh: "重发验证码" },
    back: { en: "Change method", zh: "换方式" },
    unsupported: { en: "Biometric not supported on this device", zh: "你的设备暂不支持生物识别" },
    switching: { en: "Switching to email code", zh: "已切到邮箱验证码" },
    sendFailed: { en: "Failed to send", zh: "发送失败" },
    sent: { en: "Verification code sent", zh: "验证码已发送" },
    incomplete: { en: "Enter the 6-digit code", zh: "请输入 6 位验证码" },
    failed: { en: "Verification failed", zh: "验证失败" },
    bound: { en: "✅ Biometric bound · 1-tap next time", zh: "✅ 生物识别绑定成功 · 下次一键登录" },
    newAccount: { en: "This is a new account", zh: "这是一个新账号" },
    otherAddress: {
      en: "No account had this address. If you have one, sign out and use its address or number.",
      zh: "此邮箱此前没有账号。如果你已有账号，请退出后用它的邮箱或号码登录。",
    },
    bindLater: { en: "You can bind biometric later in Settings", zh: "生物识别可稍后在设置里绑定" },
  },

  form: {
    title: { en: "Sign up with email", zh: "用邮箱注册" },
    back: { en: "Change", zh: "换方式" },
    password: { en: "🔒 Set a password (min 6 chars)", zh: "🔒 设个密码（至少 6 位）" },
    name: { en: "😊 What should I call you? (optional)", zh: "😊 想让我叫你什么？（可选）" },
    submit: { en: "That's it, let's go", zh: "就这样,开始吧" },
    shortPassword: { en: "Password must be at least 6 characters", zh: "密码至少 6 位" },
    taken: { en: "This email is already registered. Please sign in", zh: "该邮箱已注册，请直接登录" },
  },

  wait: {
    title: { en: "Check your email", zh: "查收验证邮件" },
    sentTo: {
      en: "If this address is new, a link is on its way to ",
      zh: "如果该邮箱尚未注册，验证邮件正发往 ",
    },
    instructions: {
      en: ". Open your inbox (including spam), click the Verify Email button — this page will redirect automatically.",
      zh: "。请打开邮箱（含垃圾邮件夹），点击邮件里的「Verify Email」按钮 — 这个页面会自动跳转。",
    },
    waiting: { en: "Waiting for verification...", zh: "正在等待验证..." },
    check: { en: "Check verification status", zh: "重新检查验证状态" },
    // Shared by the code screen and the link screen for their resend buttons. Both call it only
    // while the cooldown is above 0: at 42 the label reads "Resend (42s)", and at 0 they change to
    // their own resend text, code.resend or wait.resend. The number is put in as it comes, without
    // rounding, so the countdown has to deliver whole seconds for a tidy label. A new pair is
    // built on each call, which lets the label follow the countdown from one rendering to the
    // next.
    resendIn: (seconds: number) => ({ en: `Resend (${seconds}s)`, zh: `重发 (${seconds}s)` }),
    resend: { en: "Didn't get it? Resend", zh: "没收到？重发" },
    changeEmail: { en: "Change email", zh: "换邮箱" },
  },

  binding: {
    title: { en: "Waiting for Fingerprint / Face ID...", zh: "等待你确认指纹 / Face ID..." },
    line: { en: "Confirm to enable 1-tap sign-in next time", zh: "确认后下次开 Zumi 一键登录" },
  },

  welcome: {
    title: { en: "Welcome to Zumi Chat!", zh: "欢迎加入 Zumi Chat！" },
    line: { en: "Your account is active. Redirecting...", zh: "账号已激活，正在为你跳转..." },
  },
};
