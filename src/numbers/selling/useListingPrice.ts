import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useDebouncedValue } from "@/core/async/useDebouncedValue";
import { listQuoteQuery, valuationQuery } from "./api";

export const MIN_LIST_PRICE_USD = 1;

/** A listing's price field with its quote. The recommended price stands in it only until the user types. */
export function useListingPrice(number: string, quoteDelayMs: number, initialPrice?: string) {
  const [typed, setTyped] = useState(initialPrice);
  const valuation = useQuery(valuationQuery(number));

  const text = typed ?? String(valuation.data?.recommended_price_usd || "");
  const price = Number.isFinite(Number(text)) && Number(text) >= MIN_LIST_PRICE_USD ? Number(text) : null;
  const settledPrice = useDebouncedValue(price, quoteDelayMs);
  const quote = useQuery(listQuoteQuery(number, settledPrice));
  const quoting = price !== settledPrice || quote.isLoading;

  return {
    valuation,
    /** Null while the field holds no valid price. */
    price,
    quoting,
    quote: quoting ? undefined : quote.data,
    quoteError: quoting || quote.data ? null : quote.error,
    field: {
      placeholder: "100.00",
      prefix: "$",
      suggests: typed === undefined,
      value: text,
      onValueChange: setTyped,
    },
  };
}
