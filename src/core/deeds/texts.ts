import type { Text } from "../language/text";

export const textRule = "anyZh";

export const texts = {
  outcomeUnknown: {
    en: "We don't know yet whether this went through. Press again to find out: it will not be done twice.",
    zh: "暂时无法确认是否成功。请再点一次，不会重复执行。",
  },
  wentThrough: {
    en: "Your last try went through, although the connection broke.",
    zh: "上次操作虽然连接中断，但已成功。",
  },
  neverArrived: {
    en: "The connection broke, and your last try did not go through.",
    zh: "连接中断，上次操作未成功。",
  },
};

export const topUp = { label: { en: "Top up", zh: "去充值" }, path: "/home/wallet/quon-recharge" };

/** Where whoever is refused can mend what the refusal names. */
export const remedies: Partial<Record<string, { label: Text; path: string }>> = {
  insufficient_balance: topUp,
  INSUFFICIENT_QUON: topUp,
  insufficient_quon: topUp,
  contract_required: { label: { en: "Sign", zh: "去签署" }, path: "/home/wallet/myai" },
  KYC_REQUIRED: { label: { en: "Verify", zh: "去认证" }, path: "/home/me/kyc" },
};

/** What the book and the assistant's wallet can answer to any payment. */
export const paymentRefusals = {
  insufficient_balance: { en: "Insufficient balance", zh: "余额不足" },
  wallet_frozen: { en: "This wallet is frozen. Please contact support.", zh: "钱包已被冻结，请联系客服" },
  invalid_amount: { en: "Invalid amount", zh: "金额无效" },
  no_split_rule: { en: "Payments of this kind are paused for now", zh: "此类付款暂停受理" },

  contract_required: { en: "Please sign the My AI contract first", zh: "请先签署 My AI 合约" },
  ai_wallet_killed: { en: "My AI has been stopped", zh: "My AI 已停用" },
  ai_wallet_paused: { en: "The AI wallet is paused", zh: "AI 钱包已暂停" },
  authorization_required: { en: "Please authorize My AI first", zh: "请先授权 My AI" },
  app_not_authorized: { en: "My AI is not authorized for this app", zh: "你尚未授权 My AI 使用此应用" },
  per_call_cap_exceeded: { en: "This is above My AI's per-call cap", zh: "已超过 My AI 的单笔上限" },
  daily_cap_exceeded: { en: "This is above My AI's daily cap", zh: "已超过 My AI 的每日上限" },
  monthly_cap_exceeded: { en: "This is above My AI's monthly cap", zh: "已超过 My AI 的每月上限" },
};
