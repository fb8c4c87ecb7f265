/*
 * Picks the language of a balance reply from the question and puts the reply together in both
 * languages; the caller takes the side it needs.
 */
import type { Row } from "@/core/backend/client";
import { formatQuon } from "@/core/format/quon";
import { formatUsd } from "@/core/format/usd";
import { langCodeOf, readsChinese, type Text } from "@/core/language/text";
import { joinLines } from "./joinLines";
import { textRule, texts } from "./texts";

type Balances = Pick<Row<"quon_wallets">, "quon_balance" | "usd_balance" | "frozen_quon" | "frozen_usd">;

/** The reply speaks the language of the question, and the interface's when the question does not show one. */
export function balanceLanguage(userText: string, lang: string): keyof Text {
  // One Chinese character is enough: "查询 balance" is answered in Chinese.
  if (/[\u4E00-\u9FFF]/.test(userText)) return "zh";
  // "123" is plain ASCII but has no letter, and "¿saldo?" is not plain ASCII, so both take the
  // interface's language.
  if (/^[\p{ASCII}\s]*$/u.test(userText) && /[a-z]/i.test(userText)) return "en";
  return langCodeOf(readsChinese(textRule, lang));
}

export function balanceReply(wallet: Balances | null): Text {
  if (!wallet) return texts.noWallet;
  const { quon_balance, usd_balance, frozen_quon, frozen_usd } = wallet;
  // With nothing frozen the second entry is false, and `joinLines` leaves it out.
  return joinLines([
    texts.balance(formatQuon(quon_balance), formatUsd(usd_balance, "balance")),
    (frozen_quon > 0 || frozen_usd > 0) &&
      texts.frozen(formatQuon(frozen_quon), formatUsd(frozen_usd, "balance")),
  ]);
}
