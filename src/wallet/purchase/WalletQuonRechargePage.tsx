/*
 * Sells Quon to a signed-in user. The chosen quantity is the page's own state, and every render
 * makes one quote from it, the wallet's balance and the operator's terms; the picker, the summary
 * and the pay button all work from that quote. What stands in the way of paying is worked out here
 * for display, while `useCheckout` runs the agreement and the payment itself.
 */
import { useState } from "react";
import { useAuthReady } from "@/core/auth/session";
import { ToSignIn } from "@/core/auth/ToSignIn";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Card } from "@/ui/content/Card";
import { LoadingState } from "@/ui/frame/LoadingState";
import { Page } from "@/ui/frame/Page";
import { AgreementDialog } from "../agreement/AgreementDialog";
import { QuonFigure } from "../balance/QuonFigure";
import { isBalanceKnown, useUserWallet } from "../balance/useUserWallet";
import { AIWalletShortcut } from "./AIWalletShortcut";
import { OrderSummary } from "./OrderSummary";
import { QuantityPicker } from "./QuantityPicker";
import { quote } from "./quote";
import { texts } from "./texts";
import { useCheckout } from "./useCheckout";
import { usePurchaseTerms } from "./usePurchaseTerms";

/**
 * Not fitted to the operator's limits: with a minimum of 100 the page would open on the
 * out-of-range notice.
 */
const STARTING_QUANTITY = 50;

/**
 * Waits until the session is known, since a signed-in user would otherwise be shown the sign-in
 * prompt first. `Purchase` is a component of its own so that its wallet, price and checkout hooks
 * run only once there is a user.
 */
export default function WalletQuonRechargePage() {
  const { accountId: userId, isReady } = useAuthReady();
  if (!isReady) return <LoadingState className="h-full" />;
  return userId ? <Purchase /> : <ToSignIn />;
}

function Purchase() {
  const t = useText();
  // Live, as a payment may be credited while this page waits behind the checkout's.
  const wallet = useUserWallet();
  // Until the price and limits have loaded, `terms` may not be the operator's, which is why
  // `priceLoading` holds the pay button back below.
  const { terms, quickAmounts, isLoading: priceLoading } = usePurchaseTerms();
  const checkout = useCheckout();
  const [quantity, setQuantity] = useState(STARTING_QUANTITY);
  // Made anew on each render, so a credited payment or a changed price reaches the total and the
  // cap check without any effect. With 50 Quon at ¥5 the total is 250.
  const order = quote(quantity, wallet.quonBalance, terms);

  // The first obstacle found is the one shown. A pause comes first, because no other quantity
  // would help then.
  function findObstacle() {
    if (checkout.isPaused) return texts.paused;
    // A cleared field counts as 0, which is out of range too, but it gets no warning: the user is
    // probably still typing. The button stays disabled all the same, through `isReady`.
    if (order.quantity > 0 && !order.inRange) return texts.outOfRange(order.minQuantity, order.maxQuantity);
    // Gives false when the cap is kept, and the notice is then not rendered.
    return order.exceedsCap && texts.wouldExceed(terms.accountCap, order.balance, quantity);
  }
  const obstacle = findObstacle();
  // An agreement still to be accepted is no reason to disable the button, because pressing it is
  // then a way to open the agreement.
  const isReady = order.inRange && !order.exceedsCap && !checkout.agreementLoading && !priceLoading;

  // Follows what a press would do: while acceptance is needed, `checkout.pay` opens the agreement
  // and starts no payment, so the label must not promise one.
  function payLabel() {
    if (checkout.submitting) return texts.submitting;
    return checkout.needsAcceptance ? texts.acceptFirst : texts.pay(formatQuon(order.total, "total"));
  }

  return (
    <Page
      title={t(texts.title)}
      backFallback="/home/wallet"
      width="wide"
      className="@container"
      bodyClassName="pb-3"
    >
      <div className="flex grow flex-col gap-4 @2xl:grid @2xl:grid-cols-[3fr_2fr] @2xl:items-start @2xl:gap-6">
        <div className="flex flex-col gap-4">
          <Card variant="accent" className="p-5">
            <div className="flex items-baseline justify-between gap-3 text-muted text-sm">
              <h2>{t(texts.balance)}</h2>
              <p className="text-xs tabular-nums">
                {t(texts.cap)}: {formatQuon(terms.accountCap, "price")}
              </p>
            </div>
            <QuonFigure
              figure={formatQuon(order.balance, "price")}
              source={wallet}
              className="mt-1 text-display"
            />
          </Card>
          <AIWalletShortcut mainIsEmpty={isBalanceKnown(wallet) && wallet.quonBalance === 0} />
          <QuantityPicker order={order} quickAmounts={quickAmounts} onChange={setQuantity} />
        </div>

        {/* In one column it dissolves, so that the pay button stays in view from the top of the page. */}
        <div className="contents flex-col gap-4 @2xl:flex">
          <OrderSummary order={order} />
          {checkout.needsAcceptance && (
            <Alert variant="destructive">
              <button
                type="button"
                className="touch-target relative text-left underline underline-offset-2"
                onClick={checkout.showAgreement}
              >
                {t(texts.reviewAgreement)}
              </button>
            </Alert>
          )}
          <div className="sticky bottom-0 -mx-4 -my-3 flex flex-col gap-2 bg-canvas py-3 pr-clear-4 pl-4 @max-2xl:order-last @max-2xl:mt-auto @max-2xl:border-t @2xl:pr-4">
            {obstacle && <Alert variant="destructive">{t(obstacle)}</Alert>}
            <Button
              block
              size="lg"
              loading={checkout.submitting}
              disabled={!isReady || checkout.isPaused}
              onClick={() => checkout.pay(order)}
            >
              {t(payLabel())}
            </Button>
          </div>
          <p className="text-balance text-center text-subtle text-xs">{t(texts.finePrint)}</p>
        </div>
      </div>
      <AgreementDialog {...checkout.agreementDialog} />
    </Page>
  );
}
