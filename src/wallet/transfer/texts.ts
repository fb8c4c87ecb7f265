/**
 * Holds the wording around a transfer in English and Chinese: the page and its look-up, the notice
 * about a chat card that was not sent, and the refusals by their code. The texts for an unknown
 * number and for one's own number are written once and used again among the refusals, here and in
 * `refusals.ts`, so a change to them shows in each of these places.
 */
export const texts = {
  title: { en: "💸 Transfer", zh: "💸 转账" },
  balance: { en: "Current balance", zh: "当前余额" },
  recipientLabel: { en: "Recipient Zumi number (11 digits)", zh: "收款人 Zumi 号(11 位)" },
  verify: { en: "Verify", zh: "验证" },
  numberLength: { en: "Please enter an 11-digit Zumi number", zh: "请输入 11 位 Zumi 号码" },
  notFound: { en: "This Zumi number does not exist", zh: "该 Zumi 号不存在" },
  lookupFailed: {
    en: "The number could not be checked. Please try again.",
    zh: "暂时无法核对该号码，请重试",
  },
  cannotSelf: { en: "Cannot transfer to yourself", zh: "不能转给自己" },
  amountLabel: { en: "Amount (Quon)", zh: "金额(Quon)" },
  // `rmb` arrives already formatted, while the limits are plain numbers and appear as they are:
  // 1000 reads "Single max 1000 Quon".
  amountHint: (rmb: string, single: number, daily: number) => ({
    en: `≈ ${rmb} RMB · Single max ${single} Quon / Daily max ${daily} Quon`,
    zh: `≈ ${rmb} RMB · 单笔上限 ${single} Quon / 日上限 ${daily} Quon`,
  }),
  noteLabel: { en: "Note (optional)", zh: "备注(可选)" },
  isFinal: { en: "A transfer cannot be taken back.", zh: "转账后无法撤回。" },
  submit: { en: "Confirm transfer", zh: "确认转账" },
  verifyFirst: { en: "Please verify recipient first", zh: "请先验证收款人" },
  invalidAmount: { en: "Amount must be > 0", zh: "金额必须 > 0" },
  notLogged: { en: "Please sign in", zh: "请先登录" },
  // `name` may also be a Zumi number, when the recipient has no display name.
  success: (amount: number, name: string) => ({
    en: `✨ Successfully sent ${amount} Quon to ${name}`,
    zh: `✨ 成功转 ${amount} Quon 给 ${name}`,
  }),
};

/**
 * Shown after the money has moved, when only the message in the chat failed. The text has to say
 * that it is paid, and the action has to speak of the card, or the user might pay again.
 */
export const cardTexts = {
  notSent: { en: "Paid, but its card was not sent", zh: "已付款，但卡片未发出" },
  sendAgain: { en: "Send card", zh: "重发卡片" },
  close: { en: "Close", zh: "关闭" },
};

/** Every road of a transfer has these. */
export const transferRefusals = {
  recipient_not_found: texts.notFound,
  self_transfer_forbidden: texts.cannotSelf,
  amount_too_small: { en: "Amount below minimum", zh: "金额低于最小限额" },
  amount_exceeds_single_limit: { en: "Exceeds single transfer limit", zh: "超过单笔上限" },
  invalid_amount: { en: "Amount has more than 4 decimals", zh: "金额最多 4 位小数" },
  daily_limit_exceeded: { en: "Daily transfer limit reached", zh: "今日转账已达上限" },
};
