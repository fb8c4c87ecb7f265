/*
 * Takes a number off sale once the user confirms. The card first looks up the number's row, and
 * only a row that is on sale leads to the confirmation; otherwise it ends with an explanation.
 * Confirming passes that same row to unlistNumber, then reports the result and reloads the
 * numbers.
 */
import { useQuery } from "@tanstack/react-query";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { IntentCard } from "@/core/intents/IntentCard";
import { useText } from "@/core/language/useText";
import { numberRowQuery, reloadNumbers } from "@/numbers/listings/api";
import { isOnSale } from "@/numbers/listings/rules";
import { unlistNumber } from "@/numbers/selling/api";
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
import { texts as cardTexts, textRule, sellingTexts as texts } from "../texts";

export function UnlistNumberCard({ params, onResult }: CardProps) {
  const t = useText(textRule);
  const number = paramText(params.zumi_number);
  const shown = formatZumiNumber(number);
  const { data: row, isPending, error } = useQuery(numberRowQuery(number));
  const unlisting = useExclusiveMutation({
    mutationFn: unlistNumber,
    // The result is reported before the reload starts, and the reload is not awaited, so the
    // answer does not wait for fresh data.
    onSuccess() {
      onResult(`✅ ${t(texts.unlisted(shown))}`);
      void reloadNumbers();
    },
  });

  // Must come before the checks on the row: after the reload the row may no longer be on sale, and
  // the card would then show a dead end instead of the success.
  if (unlisting.isSuccess) return <DoneCard>{t(texts.unlisted(shown))}</DoneCard>;
  if (isPending) return <WaitingCard>{t(texts.checkingSale)}</WaitingCard>;
  // A failed lookup without a row lands here too, and its error takes precedence over the text
  // about the state.
  if (!row || !isOnSale(row)) {
    const state = t(row ? texts.needsNoUnlisting(shown, row.status) : texts.noSale(shown));
    return (
      <DeadEndCard onResult={onResult}>
        {error ? failureText(cardTexts.lookupFailed, error) : state}
      </DeadEndCard>
    );
  }

  return (
    <IntentCard>
      <NumberHeading lead={t(texts.aboutToUnlist)} number={number} />
      {row.price !== null && (
        <p className="text-muted text-sm">{t(texts.currentPrice(formatUsd(row.price)))}</p>
      )}
      <CardActions
        confirmLabel={t(texts.confirmUnlist)}
        busy={unlisting.isPending}
        error={unlisting.error && failureText(texts.unlistFailed, unlisting.error)}
        onConfirm={() => unlisting.mutate(row)}
        onCancel={() => onResult(t(cardTexts.cancelled))}
      />
    </IntentCard>
  );
}
