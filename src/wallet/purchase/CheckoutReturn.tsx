import { useRef } from "react";
import { useSearchParams } from "react-router";
import { toast } from "sonner";
import { usePoll } from "@/core/async/poll";
import { useText } from "@/core/language/useText";
import { LoadingState } from "@/ui/frame/LoadingState";
import { useNavigate } from "@/ui/frame/useNavigate";
import { confirmCheckoutSession } from "./api";
import { checkoutResults, texts } from "./texts";

const ATTEMPTS = 10;
const PAUSE_MS = 2000;

/** The phone app's payers come back to a browser, in which perhaps nobody is signed in, or somebody else. */
const NOT_THE_PAYER = ["UNAUTHORIZED", "NOT_FOUND"];
const LONG_TOAST_MS = 15_000;

/**
 * Where a paid checkout lands: asks until the order is confirmed, then goes on to `next`. The provider's
 * notification credits the order too, so nothing is lost when the user never arrives or leaves early.
 */
export function CheckoutReturn({ next }: { next: string }) {
  const t = useText("zhAndTw");
  const navigate = useNavigate();
  const [query] = useSearchParams();
  const attempts = useRef(0);

  async function ask(signal: AbortSignal) {
    if (attempts.current >= ATTEMPTS) return;
    const { data, error } = await confirmCheckoutSession(query.get("session_id"));
    if (signal.aborted) return;
    const result = data && checkoutResults[data.status];
    attempts.current = result || error ? ATTEMPTS : attempts.current + 1;
    if (attempts.current < ATTEMPTS) return;

    if (error && NOT_THE_PAYER.includes(error.code)) {
      toast.info(t(texts.notThePayer), { duration: LONG_TOAST_MS });
    } else if (result && data.status !== "cancelled") toast.success(t(result));
    else toast.info(t(result ?? texts.stillConfirming));
    navigate(next, { replace: true });
  }

  usePoll(ask, PAUSE_MS, { immediate: true });
  return <LoadingState label={t(texts.confirming)} className="h-full" />;
}
