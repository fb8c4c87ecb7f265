/** Stripe counts these in whole units and these in thousandths; every other currency in hundredths. */
const WHOLE_UNITS = "BIF CLP DJF GNF JPY KMF KRW MGA PYG RWF VND VUV XAF XOF XPF".split(" ");
const THOUSANDTHS = "BHD JOD KWD OMR TND".split(" ");

/** How many of Stripe's units make one of the currency. */
export function unitsIn(currency: string): number {
  const code = currency.toUpperCase();
  if (WHOLE_UNITS.includes(code)) return 1;
  return THOUSANDTHS.includes(code) ? 1000 : 100;
}
