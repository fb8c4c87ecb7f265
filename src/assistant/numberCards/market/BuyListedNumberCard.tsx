import { useQuery } from "@tanstack/react-query";
import { Coins } from "lucide-react";
import { useState } from "react";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { IntentCard } from "@/core/intents/IntentCard";
import { type NumberRow, numberRowQuery } from "@/numbers/listings/api";
import { TotalLine } from "@/numbers/listings/NumberParts";
import { discountPercent, feePercent, isResale } from "@/numbers/listings/rules";
import { type PurchaseQuote, purchaseQuoteQuery } from "@/numbers/purchase/api";
import { NumberPurchaseSheet } from "@/numbers/purchase/NumberPurchaseSheet";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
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

export function BuyListedNumberCard({ params, onResult }: CardProps) {
  const number = paramText(params.zumi_number);
  const shown = formatZumiNumber(number);
  const { data: row, isPending, error } = useQuery(numberRowQuery(number));
  const [buying, setBuying] = useState<NumberRow | null>(null);
  const [bought, setBought] = useState(false);

  function report() {
    setBought(true);
    onResult(`✅ 购买成功 ${shown}`);
  }

  function obstacle() {
    if (error) return failureText("查询失败", error);
    if (!number) return "无法购买此号码";
    return row ? `${shown} 当前不可购买（状态 ${row.status}）` : `${shown} 在二手市场未找到`;
  }

  if (bought) return <DoneCard>购买成功 {shown}</DoneCard>;
  if (isPending) return <WaitingCard>查询号码信息…</WaitingCard>;
  return (
    <>
      {row && isResale(row) ? (
        <Offer row={row} onBuy={() => setBuying(row)} onCancel={() => onResult(CANCELLED)} />
      ) : (
        <DeadEndCard onResult={onResult}>{obstacle()}</DeadEndCard>
      )}
      <NumberPurchaseSheet
        listing={buying}
        onlyNumber={number}
        mode="transfer"
        isCn
        onClose={() => setBuying(null)}
        onSuccess={report}
      />
    </>
  );
}

function Offer({ row, onBuy, onCancel }: { row: NumberRow; onBuy: () => void; onCancel: () => void }) {
  const { data: quote, error } = useQuery(purchaseQuoteQuery(row, "transfer", "USD"));
  const price = row.price ?? 0;
  return (
    <IntentCard>
      <NumberHeading lead="🤖 即将购买：" number={row.zumi_number} />
      <p className="text-muted text-sm">
        L{row.tier_level ?? "?"} · 售价 {formatUsd(price)}
      </p>
      {quote ? <BuyerFees {...quote} /> : !error && <p className="text-muted text-sm">计算费率中…</p>}
      <CardActions
        confirmLabel={`立即购买 ${formatUsd(quote?.buyer_total_usd ?? price)}`}
        cancelLabel="取消"
        disabled={!quote}
        error={error && failureText("查询失败", error)}
        onConfirm={onBuy}
        onCancel={onCancel}
      />
    </IntentCard>
  );
}

function BuyerFees({ quon_marketplace_discount: discount, ...quote }: PurchaseQuote) {
  return (
    <Card variant="inset" padding="sm">
      <DetailList>
        <Detail label="售价">{formatUsd(quote.base_price_usd)}</Detail>
        <Detail label={`平台服务费 (${feePercent(quote.fee_pct)}%)`}>
          {formatUsd(quote.fee_amount_usd)}
        </Detail>
        <TotalLine label="总额">{formatUsd(quote.buyer_total_usd)}</TotalLine>
      </DetailList>
      {discount < 1 && (
        <p className="mt-2 flex items-center gap-1.5 text-success text-xs">
          <Coins aria-hidden className="size-3.5" />
          Quon 支付额外 {discountPercent(discount)}% 折扣
        </p>
      )}
    </Card>
  );
}
