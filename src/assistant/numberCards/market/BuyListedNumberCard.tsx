/*
 * Handles a request to buy a particular number by looking up its row and choosing one of three
 * ways on. A number the platform sells goes to the market search, another holder's resale becomes
 * an offer with fees, and anything else ends in an explanation, with a search beside it where that
 * may help. Accepting the offer does not pay: it opens the purchase sheet, whose success marks the
 * card as bought and reports to the assistant.
 */
import { useQuery } from "@tanstack/react-query";
import { Coins } from "lucide-react";
import { useState } from "react";
import { useAuth } from "@/core/auth/AuthProvider";
import { explainFailure } from "@/core/backend/explainFailure";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { IntentCard } from "@/core/intents/IntentCard";
import { readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { type NumberRow, numberRowQuery } from "@/numbers/listings/api";
import { TotalLine } from "@/numbers/listings/NumberParts";
import { tradeRefusals } from "@/numbers/listings/refusals";
import { discountPercent, feePercent, isOnSale, isResale } from "@/numbers/listings/rules";
import { type PurchaseQuote, purchaseQuoteQuery } from "@/numbers/purchase/api";
import { NumberPurchaseSheet } from "@/numbers/purchase/NumberPurchaseSheet";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import {
  CardActions,
  type CardProps,
  DeadEndCard,
  DoneCard,
  failureText,
  NumberHeading,
  paramText,
  WaitingCard,
} from "../CardParts";
import { MarketSearchCard } from "../search/MarketSearchCard";
import { texts as cardTexts, textRule, buyingTexts as texts } from "../texts";

interface BuyListedNumberCardProps extends CardProps {
  /** Puts a follow-up request to the assistant. */
  onAsk: (text: string) => unknown;
}

export function BuyListedNumberCard({ params, onResult, onAsk }: BuyListedNumberCardProps) {
  const t = useText(textRule);
  const { user } = useAuth();
  const number = paramText(params.zumi_number);
  const shown = formatZumiNumber(number);
  const { data: row, isPending, error } = useQuery(numberRowQuery(number));
  // Holds the row as it was when the user pressed buy, and null while nothing is being bought.
  const [buying, setBuying] = useState<NumberRow | null>(null);
  const [bought, setBought] = useState(false);
  // A missing row counts as not owned, so the obstacle text goes on to say that the number was not
  // found.
  const isMine = Boolean(row && row.holder_user_id === user?.id);

  function report() {
    setBought(true);
    onResult(`✅ ${t(texts.bought(shown))}`);
  }

  // The order matters: a failed lookup also leaves no row, and would be called "not found" if it
  // were not tested first. Ownership comes before status, since the status text would not tell
  // holders that the number is their own.
  function obstacle() {
    if (error) return failureText(cardTexts.lookupFailed, error);
    if (!number) return t(texts.unbuyable);
    // Builds the refusal locally, so the user reads the wording for own_listing without having to
    // attempt a purchase.
    if (isMine) return explainFailure({ code: "own_listing" }, tradeRefusals);
    return t(row ? texts.notNow(shown, row.status) : texts.notFound(shown));
  }

  // Comes before every test on the row, because a fresh lookup after the purchase may name the
  // user as holder and would turn success into the own-listing refusal.
  if (bought) return <DoneCard>{t(texts.bought(shown))}</DoneCard>;
  if (isPending) return <WaitingCard>{t(cardTexts.lookingUp)}</WaitingCard>;
  const search = <MarketSearchCard params={{ contains: number }} onAsk={onAsk} />;
  // A row that is not a resale counts when it is in the pool or on sale. Other rows that are not
  // resales fall through to the dead end.
  const isSoldByPlatform = row && !isResale(row) && (row.status === "IN_POOL" || isOnSale(row));
  if (isSoldByPlatform) return search;
  return (
    <>
      {row && isResale(row) && !isMine ? (
        <Offer row={row} onBuy={() => setBuying(row)} onCancel={() => onResult(t(cardTexts.cancelled))} />
      ) : (
        <>
          <DeadEndCard onResult={onResult}>{obstacle()}</DeadEndCard>
          {/* It may be issued new, auctioned, or worth an offer. */}
          {number && !error && !isMine && search}
        </>
      )}
      <NumberPurchaseSheet
        listing={buying}
        onlyNumber={number}
        mode="transfer"
        isCn={readsChinese(textRule)}
        onClose={() => setBuying(null)}
        onSuccess={report}
      />
    </>
  );
}

/**
 * Shows the price at once and the fees when the quote arrives. Buying stays disabled until then,
 * so the user cannot accept a total that is still unknown.
 */
function Offer({ row, onBuy, onCancel }: { row: NumberRow; onBuy: () => void; onCancel: () => void }) {
  const t = useText(textRule);
  const { data: quote, error } = useQuery(purchaseQuoteQuery(row, "transfer", "USD"));
  // Stands in for the total while there is no quote: with a price of 100 and a buyer total of 105,
  // the button changes from 100 to 105 before it can be pressed.
  const price = row.price ?? 0;
  return (
    <IntentCard>
      <NumberHeading lead={t(texts.aboutToBuy)} number={row.zumi_number} />
      <p className="text-muted text-sm">
        L{row.tier_level ?? "?"} · {t(texts.price)} {formatUsd(price)}
      </p>
      {quote ? (
        <BuyerFees {...quote} />
      ) : (
        !error && <p className="text-muted text-sm">{t(texts.computingFees)}</p>
      )}
      <CardActions
        confirmLabel={t(texts.buyFor(formatUsd(quote?.buyer_total_usd ?? price)))}
        cancelLabel={t(cardTexts.cancel)}
        disabled={!quote}
        error={error && failureText(cardTexts.lookupFailed, error)}
        onConfirm={onBuy}
        onCancel={onCancel}
      />
    </IntentCard>
  );
}

/**
 * The discount is a factor, where 1 means no reduction. At 0.8 the note appears; at 1 it is left
 * out.
 */
function BuyerFees({ quon_marketplace_discount: discount, ...quote }: PurchaseQuote) {
  const t = useText(textRule);
  return (
    <Card variant="inset" padding="sm">
      <DetailList>
        <Detail label={t(texts.price)}>{formatUsd(quote.base_price_usd)}</Detail>
        <Detail label={t(texts.serviceFee(feePercent(quote.fee_pct)))}>
          {formatUsd(quote.fee_amount_usd)}
        </Detail>
        <TotalLine label={t(texts.total)}>{formatUsd(quote.buyer_total_usd)}</TotalLine>
      </DetailList>
      {discount < 1 && (
        <p className="mt-2 flex items-center gap-1.5 text-success text-xs">
          <Coins aria-hidden className="size-3.5" />
          {t(texts.quonDiscount(discountPercent(discount)))}
        </p>
      )}
    </Card>
  );
}
