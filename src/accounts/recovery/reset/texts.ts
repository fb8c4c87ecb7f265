/**
 * Holds the wording of the reset by mail in English and Chinese: one set for requesting a link,
 * one for the page that the link opens, and one for refusals, keyed by error code. Limits such as
 * 60 seconds or 1 hour are plain words tied to no constant, so a changed limit has to be changed
 * here too, in both languages.
 */
export const textRule = "zhAndTw";

export const requestTexts = {
  title: { en: "Email reset", zh: "邮箱重置" },
  line: {
    en: "Enter your registered email · we'll send a reset link",
    zh: "输入注册邮箱 · 我们会发送重置链接",
  },
  email: { en: "Email", zh: "邮箱" },
  send: { en: "Send reset link", zh: "发送重置链接" },
  invalid: { en: "Please enter a valid email", zh: "请输入有效邮箱" },
  tooOften: { en: "Too many requests · try again in 60s", zh: "发送过于频繁 · 请 60 秒后重试" },
  sent: { en: "Check your inbox", zh: "请查收邮件" },
  sentLine: {
    en: "If this address has an account, a reset link is on its way (look in spam too) · valid for 1 hour",
    zh: "如果该邮箱已有账户，重置链接正在路上（也请查看垃圾邮件文件夹）· 1 小时内有效",
  },
};

/**
 * The 8 in hint and tooShort is written out, while the form takes its minimum from
 * MIN_RESET_LENGTH, so the two have to agree.
 */
export const resetTexts = {
  checking: { en: "Checking link...", zh: "检查链接..." },
  invalid: { en: "Link invalid or expired", zh: "链接无效或已过期" },
  requestAgain: { en: "Request a new reset link", zh: "重新申请重置密码" },
  title: { en: "Set a new password", zh: "设置新密码" },
  hint: { en: "At least 8 chars · letters + numbers recommended", zh: "至少 8 位 · 建议含字母+数字" },
  password: { en: "New password", zh: "新密码" },
  confirmation: { en: "Confirm password", zh: "再次输入" },
  submit: { en: "Confirm reset", zh: "确认重置" },
  submitting: { en: "Submitting...", zh: "提交中..." },
  tooShort: { en: "Password must be at least 8 characters", zh: "密码至少 8 位" },
  mismatch: { en: "Passwords do not match", zh: "两次密码不一致" },
  failed: { en: "Reset failed", zh: "重置失败" },
  done: { en: "✅ Password reset · please sign in again", zh: "✅ 密码重置成功 · 请重新登录" },
};

/**
 * ResetPasswordPage hands this to explainFailure, so a key has to equal the error's code.
 */
export const newPasswordRefusals = {
  sign_in_too_old: {
    en: "This page was open for too long. Request a new reset link, then set your password.",
    zh: "页面打开时间过长，请重新申请重置密码链接后再设置密码",
  },
};
