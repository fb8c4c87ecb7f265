/*
 * Reads the yuan price of one Quon from the admin config, with 5 as the default, and prices
 * amounts at it.
 */
import { useAdminConfig } from "@/core/config/useAdminConfig";
import { priceOf } from "../purchase/quote";

const DEFAULT_YUAN = 5;

/** What Quon costs in yuan, live. */
export function useQuonPrice() {
  const { value: yuan, isLoading } = useAdminConfig("payment.quon.unit_price_cny", DEFAULT_YUAN);
  return { yuan, inYuan: (quon: number) => priceOf(quon, yuan), isLoading };
}
