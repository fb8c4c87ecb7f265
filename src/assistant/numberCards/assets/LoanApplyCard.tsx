/*
 * Offers a loan against a number in two steps: the number is valued first, then the user applies
 * for an amount under the terms that came back. The field's number and the number last valued are
 * separate states, and terms count while the two agree. A number given in the request is valued at
 * once, and a refusal of it ends the card. For a number typed later, the refusal appears inside
 * the form.
 */
import { useQuery } from "@tanstack/react-query";
import { Landmark } from "lucide-react";
import { useState } from "react";
import { useDeed } from "@/core/deeds/useDeed";
import { formatUsd } from "@/core/format/usd";
import { useText } from "@/core/language/useText";
import { texts as sellingTexts } from "@/numbers/selling/texts";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import {
  type CardProps,
  DeadEndCard,
  DoneCard,
  failureText,
  paramText,
  saidAmount,
  WaitingCard,
} from "../CardParts";
import { texts as cardTexts, textRule, assetTexts as texts } from "../texts";
import { AssetForm, DigitsField } from "./AssetForm";
import { loanTermsQuery, numberLoan } from "./api";

export function LoanApplyCard({ params, ...card }: CardProps) {
  const t = useText(textRule);
  const asked = paramText(params.zumi_number);
  const [number, setNumber] = useState(asked);
  // Changes when the user asks for a valuation, not on each keystroke, so half-typed numbers are
  // not sent for a quote.
  const [valued, setValued] = useState(asked);
  const [typedAmount, setTypedAmount] = useState(saidAmount(params.loan_amount_usd));
  const [error, setError] = useState<string>();
  const [paidOut, setPaidOut] = useState(false);

  const valuation = useQuery(loanTermsQuery(valued));
  // Editing the number hides its old terms and refusal at once, so a loan cannot be confirmed on
  // another number's valuation. The empty object leaves terms undefined and refusal null.
  const { data: terms, error: refusal = null } = number === valued ? valuation : {};
  // Until the user types, the amount follows the maximum: with a max_loan_usd of 800 and no amount
  // named, the field shows 800. Typing 500 keeps 500, and a blank stays blank because ?? replaces
  // only undefined or null.
  const amount = typedAmount ?? String(terms?.max_loan_usd ?? "");

  // The deed is tied to the number the card was opened for, even if the field is edited. The
  // report takes its figures from the order itself, not from the fields.
  const loan = useDeed(numberLoan(asked), {
    onDone(_, { zumi_number, loan_amount_usd, apr }) {
      setPaidOut(true);
      card.onResult(t(texts.loanTold(zumi_number, loan_amount_usd, apr)));
    },
    onRefused: ({ error }) => setError(failureText(texts.loanFailed, error)),
  });

  function value() {
    setError(undefined);
    // Setting the same number again would change no state and start no query, so a retry has to
    // refetch explicitly. A different number changes the query key instead.
    if (number === valued) void valuation.refetch();
    else setValued(number);
  }

  function confirm() {
    // Written as a negated comparison so that NaN is refused along with zero, negative and blank
    // amounts; Number("") is 0.
    if (!terms || !(Number(amount) > 0)) return setError(t(texts.needsLoanFields));
    setError(undefined);
    loan.mutate({ zumi_number: number, loan_amount_usd: Number(amount), apr: terms.apr });
  }

  if (paidOut) return <DoneCard>{t(texts.loanPaid)}</DoneCard>;
  // Without a number in the request the query is skipped and stays pending, so the test for asked
  // keeps an empty form from waiting forever.
  if (asked && valued === asked && valuation.isPending)
    return <WaitingCard>{t(cardTexts.lookingUp)}</WaitingCard>;
  if (refusal && number === asked) {
    return <DeadEndCard onResult={card.onResult}>{failureText(texts.cannotPledge, refusal)}</DeadEndCard>;
  }
  return (
    <AssetForm
      {...card}
      icon={Landmark}
      title={t(texts.loanTitle)}
      explanation={t(texts.loanExplained)}
      confirmLabel={t(texts.confirmLoan)}
      busy={valuation.isFetching || loan.isPending}
      disabled={!terms}
      error={error ?? (refusal && failureText(texts.valuationFailed, refusal))}
      onConfirm={confirm}
    >
      <DigitsField
        label={t(texts.collateral)}
        placeholder={t(texts.numberExample)}
        value={number}
        onValueChange={setNumber}
      />
      {terms ? (
        <Card variant="inset" padding="sm">
          <DetailList className="gap-1.5">
            <Detail label={t(texts.valuation)}>{formatUsd(terms.valuation_usd, "cents")}</Detail>
            <Detail label={t(texts.mostLoan)}>{formatUsd(terms.max_loan_usd, "cents")}</Detail>
            <Detail label={t(texts.yearlyRate)}>{terms.apr}%</Detail>
          </DetailList>
        </Card>
      ) : (
        <Button size="sm" variant="soft" disabled={!number} onClick={value}>
          {t(texts.value)}
        </Button>
      )}
      <Field label={t(texts.loanAmount)} hint={t(sellingTexts.usdStays)}>
        <AmountInput
          suggests
          placeholder={t(texts.amountExample)}
          value={amount}
          onValueChange={setTypedAmount}
        />
      </Field>
      <p className="text-warning text-xs">{t(texts.staysLocked)}</p>
    </AssetForm>
  );
}
