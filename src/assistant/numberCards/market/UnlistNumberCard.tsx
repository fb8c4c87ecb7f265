import { useQuery } from "@tanstack/react-query";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { IntentCard } from "@/core/intents/IntentCard";
import { numberRowQuery, reloadNumbers } from "@/numbers/listings/api";
import { isOnSale } from "@/numbers/listings/rules";
import { unlistNumber } from "@/numbers/selling/api";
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

export function UnlistNumberCard({ params, onResult }: CardProps) {
  const number = paramText(params.zumi_number);
  const shown = formatZumiNumber(number);
  const { data: row, isPending, error } = useQuery(numberRowQuery(number));
  const unlisting = useExclusiveMutation({
    mutationFn: unlistNumber,
    onSuccess() {
      onResult(`✅ 已下架 ${shown}`);
      void reloadNumbers();
    },
  });

  if (unlisting.isSuccess) return <DoneCard>已下架 {shown}</DoneCard>;
  if (isPending) return <WaitingCard>查询挂售状态…</WaitingCard>;
  if (!row || !isOnSale(row)) {
    const state = row ? `${shown} 当前状态为 ${row.status}，无需下架。` : `未找到 ${shown} 的挂售记录。`;
    return <DeadEndCard onResult={onResult}>{error ? failureText("查询失败", error) : state}</DeadEndCard>;
  }

  return (
    <IntentCard>
      <NumberHeading lead="🤖 我理解您要下架：" number={number} />
      {row.price !== null && <p className="text-muted text-sm">当前售价 {formatUsd(row.price)}</p>}
      <CardActions
        confirmLabel="✅ 确认下架"
        busy={unlisting.isPending}
        error={unlisting.error && failureText("下架失败", unlisting.error)}
        onConfirm={() => unlisting.mutate(row.id)}
        onCancel={() => onResult(CANCELLED)}
      />
    </IntentCard>
  );
}
