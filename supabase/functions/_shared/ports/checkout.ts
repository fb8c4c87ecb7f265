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
  { status: "open" | "cancelled" } | { status: "paid"; minorAmount: number; currency: string };

/** A card payment on the provider's own page. */
export type CheckoutPort = {
  open(request: CheckoutRequest): Promise<{ sessionId: string; url: string }>;
  state(sessionId: string): Promise<CheckoutState>;
  /** Ends a session that is still open, and gives its state afterwards. */
  cancel(sessionId: string): Promise<CheckoutState>;
  /** Gives part of a paid session back, at most once, so it is safe to repeat. */
  refund(sessionId: string, minorAmount: number): Promise<void>;
  /** Null unless the provider signed it. A notification about something else names no session. */
  readNotification(body: string, headers: Headers): Promise<{ sessionId?: string } | null>;
};
