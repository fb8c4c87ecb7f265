type CheckoutRequest = {
  orderId: string;
  description: string;
  /** In hundredths of the currency. */
  minorAmount: number;
  currency: string;
  /** Where the payer is sent afterwards. The provider adds `session_id` to the first. */
  successUrl: string;
  cancelUrl: string;
  expiresAt: Date;
};

export type CheckoutState =
  | { status: "open" | "cancelled" }
  | { status: "paid"; minorAmount: number; currency: string; paymentId: string | null };

/** The payer's bank asks for a payment back, or some of it was given back, by us or in the provider's dashboard. */
export type Reversal = {
  /** The same each time that the provider tells of it. */
  id: string;
  /** Of a checkout or of a card payment in our own page. */
  paymentId: string;
  /** All that has been given back so far, in hundredths of the currency. A dispute has none. */
  refunded?: number;
};

/** A card payment on the provider's own page. */
export type CheckoutPort = {
  open(request: CheckoutRequest): Promise<{ sessionId: string; url: string }>;
  state(sessionId: string): Promise<CheckoutState>;
  /** Ends a session that is still open, and gives its state afterwards. */
  cancel(sessionId: string): Promise<CheckoutState>;
  /** Sees to it that so much of a paid session has been given back in all, so it is safe to repeat. */
  refund(sessionId: string, minorAmount: number): Promise<void>;
  /** Null unless the provider signed it, and empty if it is about something else. */
  readNotification(
    body: string,
    headers: Headers,
  ): Promise<{ sessionId?: string; reversal?: Reversal } | null>;
};
