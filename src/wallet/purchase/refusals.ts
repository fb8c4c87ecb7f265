/*
 * Turns a failed checkout's error into a text for the user, by looking for known words in the
 * reason given.
 */
import type { ApiError } from "@/core/backend/apiResult";
import type { Text } from "@/core/language/text";
import { texts } from "./texts";

/** Tried in this order. */
const REFUSALS: Record<string, Text> = {
  daily_cap: {
    en: "Daily cap exceeded (complete KYC to raise tier)",
    zh: "已超过今日充值限额（完成 KYC 可提升）",
  },
  monthly_cap: { en: "Monthly cap exceeded", zh: "已超过本月充值限额" },
  frozen: { en: "Account frozen, please contact support", zh: "账户已被风控冻结，请联系客服" },
};

/**
 * The message is preferred to the code, and an empty one falls through to it. A known word may
 * stand anywhere in the reason; an unknown reason is shown as it came, in both languages.
 */
export function checkoutRefusal({ message, code }: ApiError): Text {
  const reason = message || code;
  if (!reason) return texts.orderFailed;
  return Object.entries(REFUSALS).find(([word]) => reason.includes(word))?.[1] ?? { en: reason, zh: reason };
}
