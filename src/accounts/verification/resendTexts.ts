/** Apart from those of the pages that mailed links open, which the sign-in page loads without. */
export const resendTexts = {
  /** Of an account that is known to wait for it. */
  resent: { en: "Email resent", zh: "已重新发送" },
  /** An address that has an account gets none, and nobody is told which has. */
  onItsWay: {
    en: "If this address is new, a link is on its way",
    zh: "如果该邮箱尚未注册，验证邮件正在路上",
  },
  /** Within a minute, nobody gets a second one. */
  usedUp: (seconds: string) => ({
    en: `Your last code is used up. You can ask for another in ${seconds} seconds.`,
    zh: `上一个验证码已使用，${seconds} 秒后可重新获取。`,
  }),
  resendFailed: { en: "Failed", zh: "发送失败" },
};
