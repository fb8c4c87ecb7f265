import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useDeed } from "@/core/deeds/useDeed";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber, isZumiNumber } from "@/core/identity/zumiNumber";
import { IntentCard } from "@/core/intents/IntentCard";
import { reloadNumbers } from "@/numbers/listings/api";
import { DeclinedByMyAI, numberPurchase } from "@/numbers/purchase/api";
import { Card } from "@/ui/content/Card";
import {
  CANCELLED,
  CardActions,
  type CardProps,
  DeadEndCard,
  DoneCard,
  failureText,
  NumberHeading,
  paramText,
  WaitingCard,
} from "../CardParts";
import { type AssistantQuote, assistantQuoteQuery } from "./api";

type Stage = { name: "quoted" | "bought" } | { name: "declined"; declined: DeclinedByMyAI["offer"] };

export function FirstHandNumberCard({ params, onResult }: CardProps) {
  const number = paramText(params.zumi_number);
  const obtained = `✅ 已成功获得 ${formatZumiNumber(number)}`;
  const quoting = useQuery({ ...assistantQuoteQuery(number), enabled: isZumiNumber(number) });
  const quote = quoting.data;
  const [stage, setStage] = useState<Stage>({ name: "quoted" });
  const [error, setError] = useState<string>();
  const aiPays = stage.name === "quoted" && quote?.can_ai_pay === true;

  const payment = useDeed(numberPurchase(), {
    concerns: (order) => order.zumi_number === number,
    onDone() {
      setStage({ name: "bought" });
      onResult(obtained);
      void reloadNumbers();
    },
    onRefused({ code, error }) {
      if (error instanceof DeclinedByMyAI) return setStage({ name: "declined", declined: error.offer });
      setError(failureText(aiPays ? "代付失败" : "支付失败", error));
      if (code === "price_changed") return quoting.refetch();
    },
  });

  function pay(expected_total: number) {
    setError(undefined);
    const payer = aiPays ? "My AI" : "Quon";
    payment.mutate({ zumi_number: number, listingId: null, mode: "first_hand", payer, expected_total });
  }

  if (stage.name === "bought") return <DoneCard>已成功获得 {formatZumiNumber(number)}</DoneCard>;
  if (!isZumiNumber(number)) return <DeadEndCard onResult={onResult}>号码必须 11 位</DeadEndCard>;
  if (quoting.isPending) return <WaitingCard>评估中…</WaitingCard>;
  if (!quote) return <DeadEndCard onResult={onResult}>{failureText("查询失败", quoting.error)}</DeadEndCard>;

  return (
    <IntentCard>
      {stage.name === "declined" ? (
        <MainWalletNeeded number={number} price={quote.price_quon} {...stage.declined} />
      ) : (
        <Quoted number={number} {...quote} />
      )}
      <CardActions
        confirmLabel={
          aiPays ? `🤖 让 My AI 代付 ${quote.price_quon} Quon` : `用主钱包付 ${quote.price_quon} Quon`
        }
        cancelLabel="取消"
        busy={payment.isPending}
        error={error}
        onConfirm={() => pay(quote.price_quon)}
        onCancel={() => onResult(CANCELLED)}
      />
    </IntentCard>
  );
}

function Quoted({ number, ...quote }: AssistantQuote & { number: string }) {
  return (
    <>
      <NumberHeading lead="🤖 一手生成 Zumi 号：" number={number} />
      <Card variant="inset" padding="sm" className="flex flex-col gap-1 text-muted text-xs">
        <p>
          L{quote.tier} · 评分 {quote.score}
        </p>
        <p>
          <span className="text-accent text-title tabular-nums">{quote.price_quon} Quon </span>
          （10% 折，约 {formatUsd(quote.price_usd)}）
        </p>
        <p>
          My AI 钱包：{quote.ai_wallet_balance} Quon
          {quote.can_ai_pay ? " · ✅ 够付" : " · ⚠️ 不够，需主钱包补付"}
        </p>
      </Card>
      <p className="text-warning text-xs">⚠️ 终身限领 1 个</p>
    </>
  );
}

function MainWalletNeeded({
  number,
  price,
  ...declined
}: DeclinedByMyAI["offer"] & { number: string; price: number }) {
  return (
    <>
      <p className="font-semibold">💳 需主钱包支付</p>
      <p className="text-sm">{declined.message}</p>
      <Card variant="inset" padding="sm" className="flex flex-col gap-1 text-muted text-xs">
        <p>
          {formatZumiNumber(number)} · 价格 {price} Quon（10% 折）
        </p>
        <p>
          My AI 钱包：{declined.ai_wallet_balance} Quon · 缺 {declined.shortfall_quon} Quon
        </p>
      </Card>
    </>
  );
}
