const USD_PER_CNY = 1 / 7.2;

export interface PurchaseTerms {
  unitPrice: number;
  minQuantity: number;
  maxQuantity: number;
  accountCap: number;
}

export type Quote = ReturnType<typeof quote>;

/** A half goes up as in the server's decimals, although 1.005 × 100 falls a binary hair short of 100.5. */
const toCents = (amount: number) => Math.round(Number((amount * 100).toFixed(6))) / 100;

/** Rounded as the server does: 3 × 1.1 is 3.3, and no binary hair more. */
export function priceOf(quantity: number, unitPrice: number): number {
  return toCents(quantity * unitPrice);
}

export function quote(quantity: number, balance: number, terms: PurchaseTerms) {
  const total = priceOf(quantity, terms.unitPrice);
  return {
    ...terms,
    quantity,
    balance,
    total,
    usdEstimate: toCents(total * USD_PER_CNY),
    inRange: Number.isInteger(quantity) && quantity >= terms.minQuantity && quantity <= terms.maxQuantity,
    exceedsCap: balance + quantity > terms.accountCap,
  };
}
