/*
 * Shows what a quote leaves the seller: the list price, the fees taken off and the net amount.
 * Until there is a quote, a placeholder card with the same note takes its place. fallsShort also
 * serves the listing sheet, so the warning here and the locked button there follow one test.
 */
import { formatUsd } from "@/core/format/usd";
import type { Text } from "@/core/language/text";
import { Alert } from "@/ui/content/Alert";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { TotalLine } from "../listings/NumberParts";
import { tradeRefusals } from "../listings/refusals";
import { feePercent } from "../listings/rules";
import type { ListQuote } from "./api";
import { texts } from "./texts";

/** The backend refuses a price that leaves the seller in debt. */
export const fallsShort = (quote: ListQuote | undefined) => quote !== undefined && quote.seller_net_usd < 0;

export function SellerFees({ quote, language }: { quote: ListQuote | undefined; language: keyof Text }) {
  const note = <p className="mt-1.5 text-muted text-xs">{texts.usdStays[language]}</p>;
  // This covers the wait for a quote; the listing sheet leaves the whole component out when the
  // quote has failed.
  if (!quote) {
    return (
      <Card variant="inset" padding="sm">
        <p className="grid h-24.75 place-items-center text-muted text-sm">{texts.computingFees[language]}</p>
        {note}
      </Card>
    );
  }
  // The net amount is never shown below 0. With a net of -2.50 the total line reads zero, and the
  // warning under the card tells why. The holding fee has a line only when there is one to pay.
  return (
    <>
      <Card variant="inset" padding="sm">
        <DetailList>
          <Detail label={texts.listPrice[language]}>{formatUsd(quote.base_price_usd)}</Detail>
          <Detail label={texts.fee(feePercent(quote.fee_pct))[language]}>
            −{formatUsd(quote.fee_amount_usd)}
          </Detail>
          {quote.holding_fee_usd > 0 && (
            <Detail label={texts.holdingFee[language]}>−{formatUsd(quote.holding_fee_usd)}</Detail>
          )}
          <TotalLine label={texts.youReceive[language]}>
            {formatUsd(Math.max(quote.seller_net_usd, 0))}
          </TotalLine>
        </DetailList>
        {note}
      </Card>
      {fallsShort(quote) && (
        <Alert variant="warning">{tradeRefusals.holding_fee_not_covered?.[language]}</Alert>
      )}
    </>
  );
}
