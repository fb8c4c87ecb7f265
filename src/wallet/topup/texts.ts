/**
 * Holds what the AI wallet's top-up says, in English and Chinese, and the rule by which `useText`
 * chooses between them. The dialog reads its labels and toasts from here and hands the refusals on
 * to its deed.
 */
export const textRule = "zhAndTw";

export const AI_TOPUP_TEXTS = {
  title: { en: "Top up AI wallet", zh: "充值 AI 钱包" },
  desc: {
    en: "Transfer from main wallet to the AI execution wallet. AI can only spend from this wallet — your main wallet is never used for automation.",
    zh: "从主钱包转入 AI 执行钱包。AI 仅可使用此钱包资金,主钱包永不参与自动执行。",
  },
  mainAvail: { en: "Main wallet balance", zh: "主钱包可用余额" },
  amount: { en: "Transfer amount (Quon)", zh: "转入金额 (Quon)" },
  placeholder: { en: "Custom amount", zh: "自定义金额" },
  cancel: { en: "Cancel", zh: "取消" },
  confirm: { en: "Confirm", zh: "确认转入" },
  invalidAmount: { en: "Invalid amount", zh: "金额无效" },
  overBalance: { en: "Exceeds main wallet balance", zh: "超过主钱包余额" },
  wayBack: {
    en: "It only comes back all at once, with “Stop My AI” under Me.",
    zh: "如需取回，只能在「我的」页停用 My AI，届时余额将全部退回。",
  },
  // Takes the amount that was sent, so 50 reads "Transferred 50 Quon to AI wallet".
  success: (amount: number) => ({
    en: `Transferred ${amount} Quon to AI wallet`,
    zh: `已转入 ${amount} Quon 到 AI 钱包`,
  }),
  fail: { en: "Transfer failed", zh: "转账失败" },
};

/**
 * The key is the failure's code, so it has to keep its spelling when the wording changes.
 */
export const refusals = {
  whole_amount_required: { en: "Enter a whole number of Quon", zh: "请输入整数金额" },
};
