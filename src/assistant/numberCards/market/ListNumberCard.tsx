/*
 * Puts a number up for sale at a price the user can adjust. A quote at the least price first
 * decides whether the form appears at all; useListingPrice then supplies the field, the parsed
 * price, its quote and a valuation. The quote gates the confirm button, while the valuation is a
 * hint that blocks nothing. After listing, one line of text serves both the done card and the
 * report, and the number lists are reloaded.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { IntentCard } from "@/core/intents/IntentCard";
import { langCodeOf, readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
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
import { texts as cardTexts, textRule, sellingTexts as texts } from "../texts";

const QUOTE_DELAY_MS = 350;

export function ListNumberCard({ params, onResult }: CardProps) {
  const t = useText(textRule);
  const number = paramText(params.zumi_number);
  // A price named in the request is passed on as the starting text; if none was named, undefined
  // leaves the start to the hook.
  const { valuation, field, price, quote } = useListingPrice(
    number,
    QUOTE_DELAY_MS,
    saidAmount(params.price_usd),
  );
  // Asked at the least price, this only tells whether the number can be sold at all.
  const check = useQuery(listQuoteQuery(number, MIN_LIST_PRICE_USD));
  // Keeps the finished sentence instead of a flag, so the card goes on showing the price that was
  // listed.
  const [done, setDone] = useState<string>();

  // The sentence is built from the amount passed to mutate, so it names the price that was sent
  // whatever the field holds by then.
  const listing = useExclusiveMutation({
    async mutationFn(amount: number) {
      await listForSale(number, amount);
      return t(texts.listed(formatZumiNumber(number), formatUsd(amount)));
    },
    onSuccess(line) {
      setDone(line);
      onResult(`✅ ${line}`);
      void reloadNumbers();
    },
  });
  if (done) return <DoneCard>{done}</DoneCard>;
  if (check.isPending) return <WaitingCard>{t(cardTexts.lookingUp)}</WaitingCard>;
  // True just when the first load failed. A later refetch that fails keeps its data and does not
  // take the form away from the user.
  if (check.isLoadingError)
    return <DeadEndCard onResult={onResult}>{failureText(texts.cannotList, check.error)}</DeadEndCard>;

  const { data: value, isPending } = valuation;
  // Undefined when the valuation failed, in which case the field simply has no hint.
  const reference = value && t(texts.reference(value.score, formatUsd(value.recommended_price_usd)));
  return (
    <IntentCard>
      <NumberHeading lead={t(texts.aboutToList)} number={number} />
      <Field label={t(texts.price)} hint={isPending ? t(texts.valuing) : reference}>
        <AmountInput {...field} disabled={listing.isPending} />
      </Field>
      {price && <SellerFees quote={quote} language={langCodeOf(readsChinese(textRule))} />}
      <CardActions
        confirmLabel={t(texts.confirmList)}
        busy={listing.isPending}
        disabled={!price || !quote || fallsShort(quote)}
        error={listing.error && failureText(texts.listFailed, listing.error)}
        onConfirm={() => price && listing.mutate(price)}
        onCancel={() => onResult(t(texts.listCancelled))}
      />
    </IntentCard>
  );
}
