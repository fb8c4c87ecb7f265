import { useState } from "react";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure, type RefusalWords } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { useText } from "@/core/language/useText";
import { createPaymentKeys, leavesOutcomeUnknown } from "./paymentKeys";
import { paymentRefusals, remedies, textRule, texts } from "./texts";

/** A button, as a toast takes it, that leads to where the payer can mend what the refusal names. */
export interface Remedy {
  label: string;
  onClick: () => void;
}

interface Refusal {
  reason: string;
  code: string | undefined;
  remedy: Remedy | undefined;
  error: Error;
}

interface PaymentOptions<Order, Receipt> {
  /** Throws unless it has paid. The backend must answer a repeated key with the first result. */
  pay: (order: Order, key: string) => Promise<Receipt>;
  onPaid: (receipt: Receipt, order: Order) => unknown;
  /** Words for the business's own codes; the wallet's are known. */
  refusals?: RefusalWords;
  /** From `createPaymentKeys`, for a dialog that may be closed and opened again before there is an answer. */
  keys?: ReturnType<typeof createPaymentKeys>;
  /** In place of the toast with the reason and its remedy. */
  onRefused?: (refusal: Refusal) => unknown;
}

/**
 * One press, one payment, also when its reply is lost: the user is told that the outcome is not known, and
 * `mutate` with an equal order sends the same key again. An order is plain data, compared as JSON.
 */
export function usePayment<Order, Receipt>({
  pay,
  onPaid,
  refusals,
  keys,
  onRefused = ({ reason, remedy }) => toast.error(reason, { action: remedy }),
}: PaymentOptions<Order, Receipt>) {
  const t = useText(textRule);
  const navigate = useNavigate();
  const [ownKeys] = useState(createPaymentKeys);
  const withKey = keys ?? ownKeys;
  const [outcomeUnknown, setOutcomeUnknown] = useState(false);

  const payment = useExclusiveMutation({
    mutationFn: (order: Order) => withKey(order, (key) => pay(order, key)),
    onSuccess: (receipt, order) => onPaid(receipt, order),
    onError(error) {
      if (leavesOutcomeUnknown(error)) {
        toast.warning(t(texts.outcomeUnknown), { duration: 10_000 });
        return;
      }
      const reason = explainFailure(error, { ...paymentRefusals, ...refusals });
      const code = failureCode(error);
      const way = remedies[code ?? ""];
      const remedy = way && { label: t(way.label), onClick: () => navigate(way.path) };
      onRefused({ reason, code, remedy, error });
    },
    onSettled: (_receipt, error) => setOutcomeUnknown(error !== null && leavesOutcomeUnknown(error)),
  });

  // While the outcome is unknown the balance may already be lower, and must not bar the second press.
  return { ...payment, outcomeUnknown };
}
