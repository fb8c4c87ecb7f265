import type { Text } from "@/core/language/text";
import { texts } from "./texts";

/** Tried in this order. */
const REFUSALS: Record<string, Text> = {
  insufficient_balance: { en: "Insufficient balance", zh: "余额不足" },
  daily_limit_exceeded: { en: "Daily transfer limit reached", zh: "今日转账已达上限" },
  amount_exceeds_single_limit: { en: "Exceeds single transfer limit", zh: "超过单笔上限" },
  amount_too_small: { en: "Amount below minimum", zh: "金额低于最小限额" },
  self_transfer_forbidden: texts.cannotSelf,
  recipient_not_found: texts.notFound,
  invalid_amount: { en: "Amount has more than 4 decimals", zh: "金额最多 4 位小数" },
  wallet_frozen: { en: "This wallet is frozen", zh: "钱包已被冻结" },
};

/** What the user is told of a failed transfer. A message without a known code stands as it is. */
export function transferRefusal(message: string): Text {
  const unchanged = message || "Unknown error";
  return (
    Object.entries(REFUSALS).find(([code]) => message.includes(code))?.[1] ?? { en: unchanged, zh: unchanged }
  );
}
