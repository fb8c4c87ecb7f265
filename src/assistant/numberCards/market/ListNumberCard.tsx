import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { IntentCard } from "@/core/intents/IntentCard";
import { reloadNumbers } from "@/numbers/listings/api";
import { listForSale, listQuoteQuery } from "@/numbers/selling/api";
import { fallsShort, SellerFees } from "@/numbers/selling/SellerFees";
import { MIN_LIST_PRICE_USD, useListingPrice } from "@/numbers/selling/useListingPrice";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import {
  CardActions,
  type CardProps,
  DeadEndCard,
  DoneCard,
  failureText,
  NumberHeading,
  paramText,
  saidAmount,
  WaitingCard,
} from "../CardParts";

const QUOTE_DELAY_MS = 350;

export function ListNumberCard({ params, onResult }: CardProps) {
  const number = paramText(params.zumi_number);
  const { valuation, field, price, quote } = useListingPrice(
    number,
    QUOTE_DELAY_MS,
    saidAmount(params.price_usd),
  );
  // Asked at the least price, this only tells whether the number can be sold at all.
  const check = useQuery(listQuoteQuery(number, MIN_LIST_PRICE_USD));
  const [done, setDone] = useState<string>();

  const listing = useExclusiveMutation({
    async mutationFn(amount: number) {
      await listForSale(number, amount);
      return `已挂售 ${formatZumiNumber(number)} 售价 ${formatUsd(amount)}`;
    },
    onSuccess(line) {
      setDone(line);
      onResult(`✅ ${line}`);
      void reloadNumbers();
    },
  });
  if (done) return <DoneCard>{done}</DoneCard>;
  if (check.isPending) return <WaitingCard>查询号码信息…</WaitingCard>;
  if (check.error)
    return <DeadEndCard onResult={onResult}>{failureText("无法挂售", check.error)}</DeadEndCard>;

  const { data: value, isPending } = valuation;
  const reference =
    value && `估值参考：评分 ${value.score}，建议价 ${formatUsd(value.recommended_price_usd)}`;
  return (
    <IntentCard>
      <NumberHeading lead="🤖 我理解您要挂售：" number={number} />
      <Field label="售价 (USD)" hint={isPending ? "估值计算中…" : reference}>
        <AmountInput {...field} disabled={listing.isPending} />
      </Field>
      {price && <SellerFees quote={quote} language="zh" />}
      <CardActions
        confirmLabel="✅ 确认挂售"
        busy={listing.isPending}
        disabled={!price || !quote || fallsShort(quote)}
        error={listing.error && failureText("挂售失败", listing.error)}
        onConfirm={() => price && listing.mutate(price)}
        onCancel={() => onResult("已取消挂售")}
      />
    </IntentCard>
  );
}
