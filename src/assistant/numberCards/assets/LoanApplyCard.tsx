import { useQuery } from "@tanstack/react-query";
import { Landmark } from "lucide-react";
import { useState } from "react";
import { useDeed } from "@/core/deeds/useDeed";
import { formatUsd } from "@/core/format/usd";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import { DeadEndCard, DoneCard, failureText, paramText, saidAmount, WaitingCard } from "../CardParts";
import { type AssetCardProps, AssetForm, DigitsField } from "./AssetForm";
import { loanTermsQuery, numberLoan } from "./api";

export function LoanApplyCard({ params, ...card }: AssetCardProps) {
  const asked = paramText(params.zumi_number);
  const [number, setNumber] = useState(asked);
  const [valued, setValued] = useState(asked);
  const [typedAmount, setTypedAmount] = useState(saidAmount(params.loan_amount_usd));
  const [error, setError] = useState<string>();
  const [paidOut, setPaidOut] = useState(false);

  const valuation = useQuery(loanTermsQuery(valued));
  const { data: terms, error: refusal = null } = number === valued ? valuation : {};
  const amount = typedAmount ?? String(terms?.max_loan_usd ?? "");

  const loan = useDeed(numberLoan(asked), {
    onDone(_, { zumi_number, loan_amount_usd, apr }) {
      setPaidOut(true);
      card.onResult(`✅ 已用 Zumi 号 ${zumi_number} 抵押贷款 $${loan_amount_usd}（年化 ${apr}%）`);
    },
    onRefused: ({ error }) => setError(failureText("申请失败", error)),
  });

  function value() {
    setError(undefined);
    if (number === valued) void valuation.refetch();
    else setValued(number);
  }

  function confirm() {
    if (!terms || !(Number(amount) > 0)) return setError("请填写 Zumi 号和借款金额");
    setError(undefined);
    loan.mutate({ zumi_number: number, loan_amount_usd: Number(amount), apr: terms.apr });
  }

  if (paidOut) return <DoneCard>资金已到账</DoneCard>;
  if (asked && valued === asked && valuation.isPending) return <WaitingCard>查询号码信息…</WaitingCard>;
  if (refusal && number === asked) {
    return <DeadEndCard onResult={card.onResult}>{failureText("无法抵押", refusal)}</DeadEndCard>;
  }
  return (
    <AssetForm
      {...card}
      icon={Landmark}
      explanation="号码作为抵押品，资金即时到账。年化 12%、最高 50% LTV。"
      confirmLabel="✅ 确认借款"
      busy={valuation.isFetching || loan.isPending}
      disabled={!terms}
      error={error ?? (refusal && failureText("估值失败", refusal))}
      onConfirm={confirm}
    >
      <DigitsField label="抵押的 Zumi 号" placeholder="例如 88888" value={number} onValueChange={setNumber} />
      {terms ? (
        <Card variant="inset" padding="sm">
          <DetailList className="gap-1.5">
            <Detail label="估值：">{formatUsd(terms.valuation_usd, "cents")}</Detail>
            <Detail label="最高可借：">{formatUsd(terms.max_loan_usd, "cents")}</Detail>
            <Detail label="年化利率：">{terms.apr}%</Detail>
          </DetailList>
        </Card>
      ) : (
        <Button size="sm" variant="soft" disabled={!number} onClick={value}>
          📊 先估值
        </Button>
      )}
      <Field label="借款金额 (USD)">
        <AmountInput placeholder="例如 1000" value={amount} onValueChange={setTypedAmount} />
      </Field>
    </AssetForm>
  );
}
