export const CARD_FIELD_NAMES = ["number", "expiry", "cvc"] as const;

export type CardFieldName = (typeof CARD_FIELD_NAMES)[number];

/** Where each field is drawn, and its name for a screen reader. */
export type CardSlots = Record<CardFieldName, { element: HTMLElement; label: string }>;

/** The fields stand on a dark ground in both themes. */
export const CARD_ELEMENT_STYLE = {
  base: { fontSize: "16px", color: "#ffffff", "::placeholder": { color: "#6b7280" } },
  invalid: { color: "#ef4444" },
};

/** A provider's card fields in our page. What is typed into them goes to the provider alone. */
export interface CardFields {
  /** Charges the card for a payment that the backend created. A refusal is in the provider's own words. */
  confirm(clientSecret: string): Promise<{ declined: string } | { status: string }>;
  destroy(): void;
}

export type CardProvider = (slots: CardSlots) => CardFields;
