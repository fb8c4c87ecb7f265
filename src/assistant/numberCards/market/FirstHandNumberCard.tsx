/*
 * Sells a new number straight from the assistant: it quotes the price, lets the AI wallet pay if
 * the quote allows it, and otherwise charges the main wallet. If the AI's payment is declined, the
 * card moves to a second stage that explains why and asks the user to confirm again, this time
 * from the main wallet. A completed purchase is reported and the number lists are reloaded. The
 * stage and the quote together decide who pays and what is drawn.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { failureCode } from "@/core/backend/failureCode";
import { useDeed } from "@/core/deeds/useDeed";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber, isZumiNumber } from "@/core/identity/zumiNumber";
import { IntentCard } from "@/core/intents/IntentCard";
import { useText } from "@/core/language/useText";
import { texts as holdingTexts } from "@/numbers/holdings/texts";
import { reloadNumbers } from "@/numbers/listings/api";
import { explainTrade } from "@/numbers/listings/refusals";
import { DeclinedByMyAI, numberPurchase } from "@/numbers/purchase/api";
import { Card } from "@/ui/content/Card";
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
import { texts as cardTexts, textRule, firstHandTexts as texts } from "../texts";
import { type AssistantQuote, assistantQuoteQuery } from "./api";

/**
 * The declined offer exists in that stage alone, so its figures cannot be read before a decline.
 */
type Stage = { name: "quoted" | "bought" } | { name: "declined"; declined: DeclinedByMyAI["offer"] };

export function FirstHandNumberCard({ params, onResult }: CardProps) {
  const t = useText(textRule);
  const number = paramText(params.zumi_number);
  const obtained = t(texts.obtained(formatZumiNumber(number)));
  // A malformed number is never quoted. A disabled query without data stays pending, so the format
  // has to be tested before the pending state further down, or the card would wait forever.
  const quoting = useQuery({ ...assistantQuoteQuery(number), enabled: isZumiNumber(number) });
  const quote = quoting.data;
  const [stage, setStage] = useState<Stage>({ name: "quoted" });
  const [error, setError] = useState<string>();
  // Turns false as soon as the stage is "declined", even if the quote still says the AI can pay.
  // That is what makes the next confirmation use the main wallet instead of repeating the declined
  // payment.
  const aiPays = stage.name === "quoted" && quote?.can_ai_pay === true;

  const payment = useDeed(numberPurchase(), {
    // The deed is opened without naming a number, so this keeps the card to orders for its own
    // number.
    concerns: (order) => order.zumi_number === number,
    onDone() {
      setStage({ name: "bought" });
      onResult(`✅ ${obtained}`);
      void reloadNumbers();
    },
    onRefused({ code, error }) {
      // A decline by the AI is a change of stage, not an error, so it returns before any failure
      // text is set.
      if (error instanceof DeclinedByMyAI) return setStage({ name: "declined", declined: error.offer });
      setError(failureText(aiPays ? texts.aiPaymentFailed : texts.paymentFailed, error));
      // Fetches the new price so the next confirmation sends the current total. The error stays
      // visible beside it until the user pays again.
      if (code === "price_changed") return quoting.refetch();
    },
  });

  // The expected total is the price printed on the button: a button showing 120 Quon sends 120, so
  // the order carries what the user agreed to.
  function pay(expected_total: number) {
    setError(undefined);
    const payer = aiPays ? "My AI" : "Quon";
    payment.mutate({ zumi_number: number, listingId: null, mode: "first_hand", payer, expected_total });
  }

  if (stage.name === "bought") return <DoneCard>{obtained}</DoneCard>;
  if (!isZumiNumber(number)) return <DeadEndCard onResult={onResult}>{t(texts.elevenDigits)}</DeadEndCard>;
  if (quoting.isPending) return <WaitingCard>{t(texts.appraising)}</WaitingCard>;
  // The card of a purchase, drawn again.
  if (failureCode(quoting.error) === "own_listing") return <DoneCard>{explainTrade(quoting.error)}</DoneCard>;
  // Tests for a missing quote, not for an error: a failed refetch keeps the earlier data, and the
  // card stays usable.
  if (!quote)
    return (
      <DeadEndCard onResult={onResult}>{failureText(cardTexts.lookupFailed, quoting.error)}</DeadEndCard>
    );

  return (
    <IntentCard>
      {stage.name === "declined" ? (
        <MainWalletNeeded number={number} quote={quote} {...stage.declined} />
      ) : (
        <Quoted number={number} {...quote} />
      )}
      <CardActions
        confirmLabel={t((aiPays ? texts.letAIPay : texts.payFromMain)(quote.price_quon))}
        cancelLabel={t(cardTexts.cancel)}
        busy={payment.isPending}
        error={error}
        onConfirm={() => pay(quote.price_quon)}
        onCancel={() => onResult(t(cardTexts.cancelled))}
      />
    </IntentCard>
  );
}

/** An operator may leave a tier without the discount for Quon. */
const isReduced = (quote: AssistantQuote) => quote.quon_marketplace_discount < 1;

function Quoted({ number, ...quote }: AssistantQuote & { number: string }) {
  const t = useText(textRule);
  return (
    <>
      <NumberHeading lead={t(texts.newNumber)} number={number} />
      <Card variant="inset" padding="sm" className="flex flex-col gap-1 text-muted text-xs">
        <p>
          L{quote.tier} · {t(cardTexts.score(quote.score))}
        </p>
        <p>
          <span className="text-accent text-title tabular-nums">{quote.price_quon} Quon </span>
          {t(texts.about(formatUsd(quote.price_usd), isReduced(quote)))}
        </p>
        <p>
          {t(texts.aiWallet(quote.ai_wallet_balance))}
          {t(quote.can_ai_pay ? texts.enough : texts.notEnough)}
        </p>
      </Card>
      <p className="text-muted text-xs">{t(holdingTexts.yearlyFee)}</p>
      <p className="text-warning text-xs">{t(texts.oneForLife)}</p>
    </>
  );
}

/**
 * Shows the balance from the declined offer, not the one in the earlier quote. A shortfall of 15
 * gives the text about too little money; a shortfall of 0 means that the payment was not
 * permitted.
 */
function MainWalletNeeded({
  number,
  quote,
  ...declined
}: DeclinedByMyAI["offer"] & { number: string; quote: AssistantQuote }) {
  const t = useText(textRule);
  return (
    <>
      <p className="font-semibold">{t(texts.mainWalletNeeded)}</p>
      <p className="text-sm">{t(declined.shortfall_quon > 0 ? texts.aiShort : texts.aiNotPermitted)}</p>
      <Card variant="inset" padding="sm" className="flex flex-col gap-1 text-muted text-xs">
        <p>{t(texts.priceOf(formatZumiNumber(number), quote.price_quon, isReduced(quote)))}</p>
        <p>
          {t(texts.aiWallet(declined.ai_wallet_balance))}
          {t(texts.shortfall(declined.shortfall_quon))}
        </p>
      </Card>
    </>
  );
}
