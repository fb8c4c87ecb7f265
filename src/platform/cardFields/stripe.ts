import { loadStripe } from "@stripe/stripe-js/pure";
import { CARD_ELEMENT_STYLE, type CardProvider } from "./port";

export async function stripeCardProvider(publishableKey: string): Promise<CardProvider> {
  const stripe = await loadStripe(publishableKey);
  if (!stripe) throw new Error("The card provider needs a browser.");

  return (slots) => {
    const elements = stripe.elements();
    const options = { style: CARD_ELEMENT_STYLE };
    const card = elements.create("cardNumber", options);
    const expiry = elements.create("cardExpiry", options);
    const cvc = elements.create("cardCvc", options);
    card.mount(slots.number.element);
    expiry.mount(slots.expiry.element);
    cvc.mount(slots.cvc.element);

    return {
      async confirm(clientSecret) {
        // A bank's challenge is laid over the body, which an open sheet has made deaf to the pointer.
        const { style } = document.body;
        const before = style.pointerEvents;
        style.pointerEvents = "auto";
        try {
          const { error, paymentIntent } = await stripe.confirmCardPayment(clientSecret, {
            payment_method: { card, billing_details: { address: { postal_code: "00000" } } },
          });
          if (!error) return paymentIntent;
          // Without an answer the card may have been charged, and while another device pays, that one's may be.
          const isUnclear = ["api_connection_error", "api_error"].includes(error.type);
          if (isUnclear || error.code === "lock_timeout") throw new Error(error.message);
          // Another device was faster.
          if (error.payment_intent?.status === "succeeded") return error.payment_intent;
          return { declined: error.message ?? "" };
        } finally {
          if (slots.number.element.isConnected) style.pointerEvents = before;
        }
      },
      destroy() {
        for (const field of [card, expiry, cvc]) field.destroy();
      },
    };
  };
}
