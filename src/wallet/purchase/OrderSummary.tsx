import { formatQuon } from "@/core/format/quon";
import { formatUsd } from "@/core/format/usd";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import type { Quote } from "./quote";
import { texts } from "./texts";

export function OrderSummary({ order }: { order: Quote }) {
  const t = useText();
  return (
    <Card className="@2xl:p-5">
      <DetailList className="*:last:border-t *:last:border-dashed *:last:pt-3">
        <Detail label={t(texts.unitPrice)}>¥{order.unitPrice} / Quon</Detail>
        <Detail label={t(texts.quantity)}>{formatQuon(order.quantity, "total")} Quon</Detail>
        <Detail label={t(texts.total)}>
          <span className="block text-headline">¥{formatQuon(order.total, "total")}</span>
          <span className="block font-normal text-muted">≈ {formatUsd(order.usdEstimate)}</span>
        </Detail>
      </DetailList>
    </Card>
  );
}
