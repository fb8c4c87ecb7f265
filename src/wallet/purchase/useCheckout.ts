/*
 * Takes a quote through to the hosted payment page. `pay` checks the quote and the agreement first
 * and only then asks the server for a session, whose address the browser is sent to. The server
 * may still refuse, as when the agreement or the price has changed meanwhile, and the hook then
 * refreshes what was out of date and tells the user. The dialog's visibility is derived from the
 * agreement's state and one flag for having been put away.
 */
import { useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useOnceShown } from "@/core/async/useOnceShown";
import { explainFailure } from "@/core/backend/explainFailure";
import { reloadSettings } from "@/core/config/api";
import { untilTapsEnd } from "@/core/deeds/untilTapsEnd";
import { useLanguage } from "@/core/language/LanguageProvider";
import { readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import type { AgreementLanguage } from "../agreement/api";
import { useLegalAgreement } from "../agreement/useLegalAgreement";
import { createCheckoutSession } from "./api";
import type { Quote } from "./quote";
import { refusals, texts } from "./texts";

/** The way to the hosted checkout page, which leads through the purchase agreement. */
export function useCheckout() {
  const t = useText();
  // The agreement is handled in two languages only, so whatever language the app is in must come
  // down to one of them.
  const language: AgreementLanguage = readsChinese("zhOnly", useLanguage().lang) ? "zh" : "en";
  const legal = useLegalAgreement("quon_purchase_terms", language);
  // An agreement that needs accepting shows by itself, until the user has put it away.
  const [dismissed, setDismissed] = useState(false);
  const showAgreement = () => setDismissed(false);
  const onceShown = useOnceShown();

  // A refusal by the server arrives as `error` in a fulfilled result, so it is dealt with in
  // `onSuccess`; `onError` is for what was thrown.
  const session = useExclusiveMutation({
    mutationFn: createCheckoutSession,
    async onSuccess({ data, error }) {
      if (error?.code === "AGREEMENT_REQUIRED") {
        // The agreement at hand is the superseded one.
        await legal.refetch();
        // The user may have put the earlier agreement away, and without this the new one would
        // stay hidden.
        showAgreement();
        toast.warning(t(texts.agreementUpdated));
      } else if (error) {
        // This code means that an earlier payment has come through, so it is told as a success.
        const tell = error.code === "PAID_ALREADY" ? toast.success : toast.error;
        tell(explainFailure(error, refusals));
        // Fetches the settings again, so that the page can quote the new total that the message
        // asks the user to check.
        if (error.code === "PRICE_CHANGED") await reloadSettings();
        // Whoever taps on and on has not read it yet.
        await untilTapsEnd();
      } else if (data?.session_url) {
        const { session_url } = data;
        onceShown(() => location.assign(session_url));
      } else toast.error(t(texts.noCheckoutUrl));
    },
    onError(error) {
      console.error("[wallet/purchase] the checkout failed:", error);
      toast.error(t(texts.submitError));
    },
  });

  // Repeats the checks behind the disabled button, so it does not depend on its caller for them.
  // The agreement comes last: nobody is asked to accept it for an order that could not be placed.
  function pay(order: Quote) {
    if (!order.inRange) toast.error(t(texts.outOfRange(order.minQuantity, order.maxQuantity)));
    else if (order.exceedsCap) toast.error(t(texts.accountCap(order.accountCap)));
    else if (legal.needsAcceptance) showAgreement();
    else session.mutate(order);
  }

  // Accepting starts no payment; the user presses the pay button again. The result is returned so
  // that the dialog learns whether the acceptance was recorded.
  async function onAccept() {
    const recorded = await legal.accept();
    if (recorded) toast.success(t(texts.accepted));
    else toast.error(t(texts.acceptFailed));
    return recorded;
  }

  // `isPaused` rests on the agreement alone: with none to accept, nothing can be sold.
  return {
    pay,
    submitting: session.isPending,
    agreementLoading: legal.loading,
    isPaused: legal.isMissing,
    needsAcceptance: legal.needsAcceptance,
    showAgreement,
    agreementDialog: {
      open: legal.needsAcceptance && !dismissed,
      agreement: legal.agreement,
      language,
      onAccept,
      // Hides the dialog but leaves `needsAcceptance` as it is, so both the pay button and the
      // page's link can bring it back.
      onCancel: () => setDismissed(true),
    },
  };
}
