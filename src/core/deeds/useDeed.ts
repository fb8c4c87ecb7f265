import { type MutateOptions, useMutation } from "@tanstack/react-query";
import { useEffect, useEffectEvent, useState } from "react";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { useExclusive } from "../async/useExclusive";
import { useAuthReady } from "../auth/session";
import { DEED_NOTICES, explainFailure, type RefusalWords } from "../backend/explainFailure";
import { failureCode } from "../backend/failureCode";
import { useText } from "../language/useText";
import { type Deed, hasUnansweredDeed, leavesOutcomeUnknown, performDeed, resumeDeed } from "./performDeed";
import { paymentRefusals, remedies, textRule, texts } from "./texts";

const READING_TIME_MS = 10_000;

/** A button, as a toast takes it, that leads to where the user can mend what the refusal names. */
export interface Remedy {
  label: string;
  onClick: () => void;
}

interface Refusal {
  reason: string;
  code: string | undefined;
  remedy: Remedy | undefined;
  error: unknown;
}

interface DeedOptions<Order, Receipt> extends Deed<Order, Receipt> {
  onDone: (receipt: Receipt, order: Order) => unknown;
  /** Puts back what the user had typed, if it turns out after a reload that it was not done. */
  restore?: (order: Order) => unknown;
  /** Words for the business's own codes; the wallet's are known. */
  refusals?: RefusalWords;
  /** In place of the toast with the reason and its remedy. */
  onRefused?: (refusal: Refusal) => unknown;
}

const showNotice = (notice: string) => toast.info(notice, { duration: READING_TIME_MS });

/**
 * What a user does once, although its reply may be lost: a payment, a vote, a report. The device keeps the order and
 * its key until there is a definite answer. A screen that opens later finds out what became of it, makes up for the
 * missed `onDone` and tells the user. An order is plain data without secrets, compared as JSON.
 */
export function useDeed<Order, Receipt>({
  name,
  act,
  onDone,
  restore,
  refusals,
  onRefused = ({ reason, remedy }) => toast.error(reason, { action: remedy }),
}: DeedOptions<Order, Receipt>) {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { accountId } = useAuthReady();
  const deed = { name: `${accountId ?? "guest"}:${name}`, act, onDone };
  const [isPending, run] = useExclusive();
  const [outcomeUnknown, setOutcomeUnknown] = useState(false);

  function report(error: unknown) {
    setOutcomeUnknown(leavesOutcomeUnknown(error));
    if (leavesOutcomeUnknown(error)) {
      toast.warning(t(texts.outcomeUnknown), { duration: READING_TIME_MS });
      return;
    }
    const reason = explainFailure(error, { ...paymentRefusals, ...refusals });
    const code = failureCode(error);
    const way = remedies[code ?? ""];
    const remedy = way && { label: t(way.label), onClick: () => navigate(way.path) };
    if (code && code in DEED_NOTICES) showNotice(reason);
    else onRefused({ reason, code, remedy, error });
  }

  const { mutateAsync, isSuccess } = useMutation({
    mutationFn: (order: Order) => performDeed(deed, order),
    onSuccess(receipt, order) {
      setOutcomeUnknown(false);
      return onDone(receipt, order);
    },
    onError: (error) => report(error),
  });

  const resume = useEffectEvent(() => {
    if (!accountId || !hasUnansweredDeed(deed.name)) return;
    void run(async () => {
      try {
        const outcome = await resumeDeed({
          ...deed,
          onDone(receipt, order) {
            // Behind the deed's own words, which say more and are gone sooner.
            showNotice(t(texts.wentThrough));
            return onDone(receipt, order);
          },
        });
        if (outcome?.isDone !== false) return;
        showNotice(t(texts.neverArrived));
        restore?.(outcome.order);
      } catch (error) {
        // Whichever screen is at it will tell.
        if (failureCode(error) !== "deed_in_progress") report(error);
      }
    });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another name or user is another deed
  useEffect(() => resume(), [deed.name]);

  function mutate(order: Order, callbacks?: MutateOptions<Receipt, Error, Order>) {
    // A failure is for `report`.
    void run(() => mutateAsync(order, callbacks).catch(() => {}));
  }

  // While the outcome is unknown the balance may already be lower, and must not bar the second press.
  return { mutate, isPending, isSuccess, outcomeUnknown };
}
