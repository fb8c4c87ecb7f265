import type { Text } from "@/core/language/text";

export const texts = {
  outcomeUnknown: {
    en: "We don't know yet whether this payment went through. Press again to find out: you will not pay twice.",
    zh: "暂时无法确认这笔付款是否成功。请再点一次，不会重复扣款。",
  },
};

export const topUp = { label: { en: "Top up", zh: "去充值" }, path: "/home/wallet/quon-recharge" };

/** Where the payer can mend what a refusal names. */
export const remedies: Partial<Record<string, { label: Text; path: string }>> = {
  insufficient_balance: topUp,
  INSUFFICIENT_QUON: topUp,
  insufficient_quon: topUp,
  contract_required: { label: { en: "Sign", zh: "去签署" }, path: "/home/wallet/myai" },
};

/** What the book and the assistant's wallet can answer to any payment. */
export const paymentRefusals = {
  insufficient_balance: { en: "Insufficient balance", zh: "余额不足" },
  wallet_frozen: { en: "This wallet is frozen", zh: "钱包已被冻结" },
  invalid_amount: { en: "Invalid amount", zh: "金额无效" },
  no_split_rule: { en: "Payments of this kind are paused for now", zh: "此类付款暂停受理" },

  contract_required: { en: "Please sign the My AI contract first", zh: "请先签署 My AI 合约" },
  ai_wallet_killed: { en: "My AI has been stopped", zh: "My AI 已停用" },
  ai_wallet_paused: { en: "The AI wallet is paused", zh: "AI 钱包已暂停" },
  authorization_required: { en: "Please authorize My AI first", zh: "请先授权 My AI" },
  app_not_authorized: { en: "My AI is not authorized for this app", zh: "My AI 未获得此应用的授权" },
  per_call_cap_exceeded: { en: "This is above the cap for one payment", zh: "已超过单次额度" },
  daily_cap_exceeded: { en: "Daily cap exceeded", zh: "已超过每日额度" },
  monthly_cap_exceeded: { en: "Monthly cap exceeded", zh: "已超过每月额度" },
};
