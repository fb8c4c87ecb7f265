import { useMutation } from "@tanstack/react-query";
import { useEffect, useEffectEvent, useState } from "react";
import { toast } from "sonner";
import { useNavigate } from "@/ui/frame/useNavigate";
import { useExclusive } from "../async/useExclusive";
import { useOnceShown } from "../async/useOnceShown";
import { sessionLost, useAuthReady } from "../auth/session";
import { DEED_NOTICES, explainFailure, type RefusalWords } from "../backend/explainFailure";
import { failureCode } from "../backend/failureCode";
import { useText } from "../language/useText";
import type { Deed } from "./defineDeed";
import { hasUnansweredDeed, leavesOutcomeUnknown, performDeed, resumeDeed } from "./performDeed";
import { paymentRefusals, remedies, textRule, texts } from "./texts";
import { untilTapsEnd } from "./untilTapsEnd";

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

/** What belongs to the screen. */
interface DeedOptions<Order, Receipt> {
  onDone: (receipt: Receipt, order: Order) => unknown;
  /** Where several screens of one page offer the deed: whether this one speaks for an order. */
  concerns?: (order: Order) => boolean;
  /** Puts back what the user had typed, if it turns out after a reload that it was not done. */
  restore?: (order: Order) => unknown;
  /** Words for the business's own codes; the wallet's are known. */
  refusals?: RefusalWords;
  /**
   * In place of the toast with the reason and its remedy. It awaits what will stand on the button, such as a new price:
   * no press is taken until a second after that, and after the last tap.
   */
  onRefused?: (refusal: Refusal) => unknown;
}

interface PressOptions<Means> {
  means?: Means;
  /** Not for a user who has left the screen meanwhile. Whoever took a call finds it done afterwards. */
  onSuccess?: () => unknown;
}

const showNotice = (notice: string) => toast.info(notice, { duration: READING_TIME_MS });

/**
 * What a user does once, although its reply may be lost: a payment, a vote, a report. The device keeps the order and
 * its key until there is a definite answer. The next screen that offers the deed finds out what became of it, makes up
 * for what was missed and tells the user.
 */
export function useDeed<Order, Receipt, Means>(
  deed: Deed<Order, Receipt, Means>,
  {
    onDone,
    concerns = () => true,
    restore,
    refusals,
    onRefused = ({ reason, remedy }) => toast.error(reason, { action: remedy }),
  }: DeedOptions<Order, Receipt>,
) {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { accountId } = useAuthReady();
  const [isPending, run] = useExclusive();
  const onceShown = useOnceShown();
  const [outcomeUnknown, setOutcomeUnknown] = useState(false);

  async function report(error: unknown) {
    setOutcomeUnknown(leavesOutcomeUnknown(error));
    if (leavesOutcomeUnknown(error)) {
      toast.warning(t(texts.outcomeUnknown), { duration: READING_TIME_MS });
      return;
    }
    // Without a session the request went as a visitor's, who is told that they may not do this.
    const cause = sessionLost.get() ? { code: "session_ended" } : error;
    const reason = explainFailure(cause, { ...paymentRefusals, ...refusals });
    const code = failureCode(error);
    const way = remedies[code ?? ""];
    const remedy = way && { label: t(way.label), onClick: () => navigate(way.path) };
    if (code && code in DEED_NOTICES) showNotice(reason);
    else await onRefused({ reason, code, remedy, error });
  }

  /**
   * Whoever taps until something happens may have another price under their finger by now. A repeat of an order without an
   * answer is safe, and all others wait.
   */
  const rest = async (error?: unknown) => {
    if (!error || !leavesOutcomeUnknown(error)) await untilTapsEnd();
  };

  const {
    mutateAsync,
    isSuccess,
    isPending: isActing,
  } = useMutation({
    mutationFn: ({ order, means }: { order: Order; means?: Means }) =>
      performDeed(deed, order, {
        means,
        onMissed: (receipt, missed) => concerns(missed) && onDone(receipt, missed),
      }),
    onSuccess(receipt, { order }) {
      setOutcomeUnknown(false);
      return onDone(receipt, order);
    },
    onError: (error) => report(error),
  });

  const resume = useEffectEvent(() => {
    if (!accountId || !hasUnansweredDeed(accountId, deed, concerns)) return;
    void run(async () => {
      try {
        const outcome = await resumeDeed(deed);
        if (!outcome) return;
        // Behind the deed's own words, which say more and are gone sooner.
        showNotice(t(outcome.isDone ? texts.wentThrough : texts.neverArrived));
        if (!outcome.isDone) restore?.(outcome.order);
        else if (outcome.receipt) await onDone(outcome.receipt.is, outcome.order);
        await rest();
      } catch (error) {
        // Whichever screen is at it will tell.
        if (failureCode(error) === "deed_in_progress") return;
        await report(error);
        await rest(error);
      }
    });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another deed or user
  useEffect(() => resume(), [deed.name, accountId]);

  function mutate(order: Order, { means, onSuccess = () => {} }: PressOptions<Means> = {}) {
    void run(() => mutateAsync({ order, means }).then(() => onceShown(onSuccess), rest));
  }

  return {
    mutate,
    /** It takes no press: an order is on its way, or was refused a moment ago. */
    isPending,
    /** An order is on its way. */
    isActing,
    isSuccess,
    /** The balance may already be lower, and must not bar the second press. */
    outcomeUnknown,
  };
}
