import postgres, { type Sql } from "postgres";

/** The codes with which the wallet's SQL functions refuse, in the words that a user reads. */
const REASONS = {
  insufficient_balance: { en: "Insufficient balance", zh: "余额不足" },
  wallet_frozen: { en: "This wallet is frozen", zh: "钱包已被冻结" },
  invalid_amount: { en: "Invalid amount", zh: "金额无效" },

  recipient_not_found: { en: "This Zumi number does not exist", zh: "该 Zumi 号不存在" },
  self_transfer_forbidden: { en: "Cannot transfer to yourself", zh: "不能转给自己" },
  amount_too_small: { en: "Amount below minimum", zh: "金额低于最小限额" },
  amount_exceeds_single_limit: { en: "Exceeds single transfer limit", zh: "超过单笔上限" },
  daily_limit_exceeded: { en: "Daily transfer limit reached", zh: "今日转账已达上限" },
  invalid_code: { en: "The code is wrong or has been used", zh: "口令错误或已被使用" },
  code_expired: { en: "The code has expired", zh: "口令已过期" },

  not_your_red_packet: { en: "This packet is not for you", zh: "这个红包不是给你的" },
  already_claimed: { en: "Already claimed", zh: "已被领取" },
  expired_refunded: { en: "Packet expired; refunded to sender", zh: "红包已过期,金额已退回发送方" },

  whole_amount_required: { en: "Enter a whole number of Quon", zh: "请输入整数金额" },
  contract_required: { en: "Please sign the My AI contract first", zh: "请先签署 My AI 合约" },
  ai_wallet_killed: { en: "My AI has been stopped", zh: "My AI 已停用" },

  version_not_required: { en: "This version of the contract is out of date", zh: "该版本合约已不再适用" },
  all_caps_zero: { en: "Set at least one non-zero cap", zh: "至少设置一个非零额度" },
  empty_scope: { en: "Pick at least one app scope", zh: "至少选择一个应用范围" },
  conservative_high_risk: {
    en: "Conservative level cannot enable high-risk apps",
    zh: "保守级别不可启用高风险应用",
  },
  cap_above_maximum: { en: "A cap is above the allowed maximum", zh: "额度超过允许的上限" },

  agreement_required: { en: "Please accept the purchase agreement first", zh: "请先同意购买服务协议" },
  fractional_quantity: { en: "The amount does not buy a whole number of Quon", zh: "金额须对应整数个 Quon" },
  quantity_out_of_range: { en: "The quantity is outside the allowed range", zh: "购买数量超出允许范围" },
  account_cap_exceeded: { en: "The purchase would exceed the account cap", zh: "购买后将超过账户上限" },
  daily_cap_exceeded: { en: "Daily cap exceeded", zh: "已超过今日充值限额" },
  monthly_cap_exceeded: { en: "Monthly cap exceeded", zh: "已超过本月充值限额" },
};

type Reason = keyof typeof REASONS;

const isReason = (text: string): text is Reason => Object.hasOwn(REASONS, text);

/** The reason of a refusal by the database. Any other error is thrown on. */
export function reasonOf(error: unknown): Reason {
  if (error instanceof postgres.PostgresError && isReason(error.message)) return error.message;
  throw error;
}

export async function explain(sql: Sql, userId: string, reason: Reason) {
  const [profile] = await sql<{ language: string | null }[]>`
    select language from user_profiles where user_id = ${userId}`;
  return REASONS[reason][profile?.language?.startsWith("zh") ? "zh" : "en"];
}

/** A refusal as an ordinary reply, for the screens that cannot read the body of an error status. */
export async function declined(sql: Sql, userId: string, reason: Reason) {
  return { ok: false, error: reason, message: await explain(sql, userId, reason) };
}
