/*
 * Collects the checks and the formatting for sending Quon that need neither React nor the server:
 * whether an order is worth sending, which characters a code may hold, and how a recipient is
 * written.
 */
import { isZumiNumber } from "@/core/identity/zumiNumber";
import type { Text } from "@/core/language/text";
import { LONGEST_TRANSFER_MESSAGE } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { exceedsBalance, type UserWalletState } from "../balance/useUserWallet";
import type { MoneyOrder } from "../transfer/api";
import { texts } from "./texts";

/**
 * Limits what can be typed and also decides when the Confirm button becomes available, so both
 * change together.
 */
export const CODE_LENGTH = 6;

/** Why the order need not be sent to the server at all, or null. */
export function orderRefusal(
  order: MoneyOrder,
  wallet: UserWalletState,
  recipientWasTyped: boolean,
): Text | null {
  if (order.amount <= 0) return texts.invalid;
  if (exceedsBalance(order.amount, wallet)) return texts.overBalance;
  if ((order.message?.length ?? 0) > LONGEST_TRANSFER_MESSAGE) return texts.msgTooLong;
  // The recipient is checked last, so a wrong amount or an overlong message is reported before a
  // wrong number.
  if (isZumiNumber(order.toZumiNumber)) return null;
  // Whoever typed the number is told what to enter; a number given by the caller cannot be
  // corrected here, so it is just called invalid.
  return recipientWasTyped ? texts.invalidRecipient : texts.invalidGivenRecipient;
}

/**
 * The order of steps matters. Capitals come first, or small letters would be dropped; the cut
 * comes last, so that removed characters take up no room. A pasted "ab 2c-3d4" becomes "AB2C3D".
 * The digits 0 and 1 are dropped as well.
 */
export function keepCodeCharacters(typed: string): string {
  return typed
    .toUpperCase()
    .replace(/[^A-Z2-9]/g, "")
    .slice(0, CODE_LENGTH);
}

/**
 * Null only when neither name nor number is known; an empty string counts as missing for both.
 */
export function recipientLine(number: string | null, name: string | undefined): string | null {
  if (name) return number ? `→ ${name} (Zumi ${number})` : `→ ${name}`;
  return number ? `→ Zumi ${number}` : null;
}
