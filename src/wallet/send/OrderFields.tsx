/*
 * Draws the first step of sending Quon: the recipient where one has to be typed, the amount and an
 * optional message. The draft lives in the parent, and every change hands back a whole new draft
 * with one field replaced. Only an excessive amount is marked here; the full check comes when the
 * user goes on.
 */
import type { Text } from "@/core/language/text";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { lengthOf } from "../../../supabase/functions/_shared/catalogues/lengthOf";
import { digitsOf } from "../../../supabase/functions/_shared/catalogues/plainDigits";
import { LONGEST_TRANSFER_MESSAGE } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { AvailableBalance } from "../balance/AvailableBalance";
import { exceedsBalance, type UserWalletState } from "../balance/useUserWallet";
import type { TransferMode } from "./api";
import { modeTexts, texts } from "./texts";

/**
 * What the user has typed, before it becomes an order.
 */
export interface OrderDraft {
  /**
   * Cut to 11 digits as it is typed, and left empty when the caller gives the recipient.
   */
  recipient: string;
  /**
   * Kept as text so that a half-typed amount is not rewritten under the user's hands; it becomes a
   * number only where one is needed.
   */
  amount: string;
  /**
   * Kept with its outer spaces, which are trimmed when the order is built. Trimming here would
   * swallow the space typed between two words.
   */
  message: string;
}

interface OrderFieldsProps {
  t: (text: Text) => string;
  mode: TransferMode;
  asksForRecipient: boolean;
  wallet: UserWalletState;
  draft: OrderDraft;
  /**
   * Receives the complete draft, so the parent can store it as it is without merging.
   */
  onChange: (draft: OrderDraft) => void;
}

export function OrderFields({ t, mode, asksForRecipient, wallet, draft, onChange }: OrderFieldsProps) {
  // An empty amount counts as 0 here. This only shows the error early; `orderRefusal` applies the
  // same test before anything is sent.
  const overBalance = exceedsBalance(Number(draft.amount), wallet);
  return (
    <>
      {asksForRecipient && (
        <Field label={t(texts.recipientLabel)}>
          <Input
            inputMode="numeric"
            autoComplete="off"
            className="tabular-nums"
            placeholder={t(texts.recipientPlaceholder)}
            value={draft.recipient}
            onChange={({ target }) => onChange({ ...draft, recipient: digitsOf(target.value).slice(0, 11) })}
          />
        </Field>
      )}
      <AvailableBalance label={t(texts.available)} wallet={wallet} />
      <Field label={t(texts.amount)} error={overBalance && t(texts.overBalance)}>
        <AmountInput
          size="lg"
          suffix="Quon"
          placeholder={t(texts.placeholder)}
          value={draft.amount}
          onValueChange={(amount) => onChange({ ...draft, amount })}
        />
      </Field>
      <Field label={t(texts.message)} aside={`${lengthOf(draft.message)}/${LONGEST_TRANSFER_MESSAGE}`}>
        <Input
          maxLength={LONGEST_TRANSFER_MESSAGE}
          autoComplete="off"
          placeholder={t(modeTexts[mode].messagePlaceholder)}
          value={draft.message}
          onChange={({ target }) => onChange({ ...draft, message: target.value })}
        />
      </Field>
    </>
  );
}
