import { useState } from "react";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber, isZumiNumber } from "@/core/identity/zumiNumber";
import { IntentCard } from "@/core/intents/IntentCard";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Textarea } from "@/ui/forms/Textarea";
import { LONGEST } from "../../../../supabase/functions/_shared/catalogues/textLimits";
import {
  CANCELLED,
  CardActions,
  type CardProps,
  DoneCard,
  failureText,
  NumberHeading,
  paramText,
} from "../CardParts";
import { requestPurchase } from "./api";

export function NumberPurchaseRequestCard({ params, onResult }: CardProps) {
  const number = paramText(params.zumi_number);
  const [offer, setOffer] = useState(paramText(params.proposed_price_usd));
  const [message, setMessage] = useState(paramText(params.message));

  const request = useExclusiveMutation({
    mutationFn: (amount: number) => requestPurchase(number, amount, message),
    onSuccess: (_reply, amount) =>
      onResult(`💌 已向持有人发送购买请求：${formatZumiNumber(number)}（出价 ${formatUsd(amount)}）`),
  });
  if (request.isSuccess) return <DoneCard>请求已发送（7 天内有效）</DoneCard>;

  return (
    <IntentCard>
      <NumberHeading lead="💌 邀请购买：" number={number} />
      <Form onSubmit={() => request.mutate(Number(offer))} className="gap-3">
        <Field label="出价 (USD)">
          <AmountInput placeholder="例如 500" value={offer} onValueChange={setOffer} />
        </Field>
        <Field label="留言（可选）">
          <Textarea
            rows={2}
            maxLength={LONGEST.number_purchase_requests.message}
            value={message}
            onChange={(event) => setMessage(event.target.value)}
          />
        </Field>
        <CardActions
          confirmLabel="发送请求"
          cancelLabel="取消"
          busy={request.isPending}
          disabled={!(isZumiNumber(number) && Number(offer) > 0)}
          error={request.error && failureText("发送失败", request.error)}
          onCancel={() => onResult(CANCELLED)}
        />
      </Form>
    </IntentCard>
  );
}
