import { formatUsd } from "@/core/format/usd";
import type { Text } from "@/core/language/text";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { TotalLine } from "../listings/NumberParts";
import { feePercent } from "../listings/rules";
import type { ListQuote } from "./api";
import { texts } from "./texts";

export function SellerFees({ quote, language }: { quote: ListQuote | undefined; language: keyof Text }) {
  return (
    <Card variant="inset" padding="sm">
      {quote ? (
        <DetailList>
          <Detail label={texts.listPrice[language]}>{formatUsd(quote.base_price_usd)}</Detail>
          <Detail label={texts.fee(feePercent(quote.fee_pct))[language]}>
            −{formatUsd(quote.fee_amount_usd)}
          </Detail>
          <TotalLine label={texts.youReceive[language]}>{formatUsd(quote.seller_net_usd)}</TotalLine>
        </DetailList>
      ) : (
        <p className="grid h-24.75 place-items-center text-muted text-sm">{texts.computingFees[language]}</p>
      )}
    </Card>
  );
}
