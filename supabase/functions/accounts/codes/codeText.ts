/** One message long, also with its Chinese half. Whoever asks somebody for their code is after the account. */
export const codeText = (code: string) =>
  `Your Zumi Chat code · 你的 Zumi Chat 验证码：${code}\nNever share it · 切勿告诉他人`;
