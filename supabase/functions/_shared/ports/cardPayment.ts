export type CardPayment = {
  id: string;
  /** Lets the payer's browser confirm this one payment. It is never stored or logged. */
  clientSecret: string;
  /** A declined card leaves it open for another. */
  status: "open" | "succeeded" | "cancelled";
};

/** A card payment with the provider's fields in our own page. The card never reaches the backend. */
export type CardPaymentPort = {
  create(request: { description: string; amount: number; currency: string }): Promise<CardPayment>;
  read(id: string): Promise<CardPayment>;
  /** Closes an open payment, so that no card is charged for it any more. */
  cancel(id: string): Promise<void>;
  /** Gives a charged payment back in full. Safe to repeat. */
  refund(id: string): Promise<void>;
};
