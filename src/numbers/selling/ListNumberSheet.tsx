/*
 * Lets a holder put one number up for sale at a price of their choice. useListingPrice supplies
 * the valuation, the price field and the quote for the current price, and the sheet shows them
 * with the seller's fees and with warnings about the transfer cap. Confirming sends the price
 * through listForSale, after which the number queries are reloaded whatever the outcome.
 */
import { useMutation, useQuery } from "@tanstack/react-query";
import { toast } from "sonner";
import { withReason } from "@/core/backend/explainFailure";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { langCodeOf, type Text } from "@/core/language/text";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { type NumberRow, reloadNumbers } from "../listings/api";
import { tierLabel } from "../listings/grades";
import { explainTrade } from "../listings/refusals";
import { TRANSFER_CAP } from "../listings/rules";
import { listForSale, recentTransfersQuery } from "./api";
import { fallsShort, SellerFees } from "./SellerFees";
import { texts } from "./texts";
import { MIN_LIST_PRICE_USD, useListingPrice } from "./useListingPrice";

/**
 * The quote is asked for once the price has rested this long: typing 1, 12 and 120 in quick
 * succession asks for 120 alone.
 */
const QUOTE_DELAY_MS = 400;

interface ListNumberSheetProps {
  row: Pick<NumberRow, "zumi_number" | "tier_level">;
  isCn: boolean;
  onClose: () => void;
  onSuccess: () => void;
}

export function ListNumberSheet({ row, isCn, onClose, onSuccess }: ListNumberSheetProps) {
  // The language follows the isCn prop rather than useText, and the same code goes to explainTrade
  // and SellerFees, so the sheet's texts agree with each other.
  const language = langCodeOf(isCn);
  const t = (text: Text) => text[language];
  // While a new quote is on its way, quote is undefined and quoteError is null, so neither an old
  // figure nor an old refusal stands beside a changed price.
  const { valuation, field, price, quote, quoting, quoteError } = useListingPrice(
    row.zumi_number,
    QUOTE_DELAY_MS,
  );
  // Only a warning hangs on this count; the server holds the cap.
  const transfers = useQuery(recentTransfersQuery(row.zumi_number)).data ?? 0;

  const listing = useMutation({
    // listForSale repeats the request once after a network error. The mutation therefore fails
    // only when the first try is refused for another reason or the repeat fails too.
    mutationFn: (amount: number) => listForSale(row.zumi_number, amount),
    // Given to the hook rather than to mutate, so the toast appears even when the sheet was closed
    // before the reply came.
    onSuccess: () => void toast.success(t(texts.listed)),
    // Also after a failure: only the replies may have been lost.
    onSettled: () => void reloadNumbers(),
  });

  // The button is locked without a valid price, while its quote is pending, when the quote would
  // leave the seller below zero, and at the transfer cap. One below the cap only warns. A failed
  // quote does not lock it, because fallsShort is false for undefined; the answer to the listing
  // request then decides.
  return (
    <BottomSheet
      open
      onOpenChange={onClose}
      title={formatZumiNumber(row.zumi_number)}
      description={t(texts.tier(tierLabel(row.tier_level)))}
      footer={
        <Button
          disabled={!price || quoting || fallsShort(quote) || transfers >= TRANSFER_CAP}
          loading={listing.isPending}
          // Given here, the callback is dropped when the sheet has been closed meanwhile.
          onClick={() => price && listing.mutate(price, { onSuccess })}
        >
          {t(texts.confirm)}
        </Button>
      }
    >
      {transfers >= TRANSFER_CAP && <Alert variant="destructive">{t(texts.atCap(transfers))}</Alert>}
      {transfers === TRANSFER_CAP - 1 && <Alert variant="warning">{t(texts.nearCap(transfers))}</Alert>}
      {listing.isError && (
        <Alert variant="destructive">
          {withReason(t(texts.listingFailed), explainTrade(listing.error, language))}
        </Alert>
      )}
      <Card variant="inset" padding="sm">
        <h3 className="mb-2 font-semibold text-sm">{t(texts.valuation)}</h3>
        {valuation.data ? (
          <DetailList className="gap-1.5">
            <Detail label={t(texts.score)}>{valuation.data.score}</Detail>
            <Detail label={t(texts.range)}>
              {formatUsd(valuation.data.price_range.low)} – {formatUsd(valuation.data.price_range.high)}
            </Detail>
            <Detail label={t(texts.recommended)}>{formatUsd(valuation.data.recommended_price_usd)}</Detail>
          </DetailList>
        ) : (
          <p className="text-muted text-sm">{t(valuation.isPending ? texts.computing : texts.noValuation)}</p>
        )}
      </Card>
      <Field label={t(texts.price(formatUsd(MIN_LIST_PRICE_USD)))}>
        <AmountInput autoFocus {...field} />
      </Field>
      {quoteError && transfers < TRANSFER_CAP && (
        <Alert variant="destructive">{explainTrade(quoteError, language)}</Alert>
      )}
      {price && !quoteError && <SellerFees quote={quote} language={language} />}
    </BottomSheet>
  );
}
