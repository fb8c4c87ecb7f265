/*
 * Sends the holder of a number an offer to buy it. The request's params fix the number and seed
 * the offer and the message, which the user may then edit. Submitting turns the offer into a
 * number and hands it to the mutation, which calls requestPurchase. On success the conversation is
 * told through onResult, and the card shrinks to a short confirmation.
 */
import { useState } from "react";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber, isZumiNumber } from "@/core/identity/zumiNumber";
import { IntentCard } from "@/core/intents/IntentCard";
import { useText } from "@/core/language/useText";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Textarea } from "@/ui/forms/Textarea";
import { LONGEST } from "../../../../supabase/functions/_shared/catalogues/textLimits";
import { CardActions, type CardProps, DoneCard, failureText, NumberHeading, paramText } from "../CardParts";
import { texts as cardTexts, textRule, requestTexts as texts } from "../texts";
import { requestPurchase } from "./api";

export function NumberPurchaseRequestCard({ params, onResult }: CardProps) {
  const t = useText(textRule);
  const number = paramText(params.zumi_number);
  // Kept as text while it is edited and converted only where it is used. An empty field converts
  // to 0 and a half-typed one may give NaN; neither is greater than 0, so the send button stays
  // disabled.
  const [offer, setOffer] = useState(paramText(params.proposed_price_usd));
  const [message, setMessage] = useState(paramText(params.message));

  // The amount travels as the mutation's variable, so onSuccess reports the sum that was sent,
  // even if the field has changed since. The number and the message come from the render instead.
  const request = useExclusiveMutation({
    mutationFn: (amount: number) => requestPurchase(number, amount, message),
    onSuccess: (_reply, amount) => onResult(t(texts.told(formatZumiNumber(number), formatUsd(amount)))),
  });
  if (request.isSuccess) return <DoneCard>{t(texts.sent)}</DoneCard>;

  return (
    <IntentCard>
      <NumberHeading lead={t(texts.invite)} number={number} />
      <Form onSubmit={() => request.mutate(Number(offer))} className="gap-3">
        <Field label={t(texts.offer)}>
          <AmountInput placeholder={t(texts.offerExample)} value={offer} onValueChange={setOffer} />
        </Field>
        <Field label={t(texts.message)}>
          <Textarea
            rows={2}
            maxLength={LONGEST.number_purchase_requests.message}
            value={message}
            onChange={(event) => setMessage(event.target.value)}
          />
        </Field>
        <CardActions
          confirmLabel={t(texts.send)}
          cancelLabel={t(cardTexts.cancel)}
          busy={request.isPending}
          disabled={!(isZumiNumber(number) && Number(offer) > 0)}
          error={request.error && failureText(texts.failed, request.error)}
          onCancel={() => onResult(t(cardTexts.cancelled))}
        />
      </Form>
    </IntentCard>
  );
}
