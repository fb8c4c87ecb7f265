/*
 * Gathers the unit price, the purchase limits and the quick amounts from the admin settings into
 * the terms that `quote` works with.
 */
import * as z from "zod/mini";
import { useAdminConfig, useAdminConfigValues } from "@/core/config/useAdminConfig";
import { useQuonPrice } from "../balance/useQuonPrice";
import type { PurchaseTerms } from "./quote";

/**
 * By default one purchase is 1 to 1000 Quon, and the account may hold 10,000 with the purchase
 * included.
 */
const QUON_PURCHASE_DEFAULTS = {
  "payment.quon.min_qty": 1,
  "payment.quon.max_qty": 1000,
  "payment.quon.account_cap": 10_000,
};
const DEFAULT_QUICK_AMOUNTS = [10, 50, 100, 500, 1000];
const amountList = z.array(z.number());

/** The operator's price and limits, live. */
export function usePurchaseTerms(): { terms: PurchaseTerms; quickAmounts: number[]; isLoading: boolean } {
  const price = useQuonPrice();
  const { values, isLoading } = useAdminConfigValues(QUON_PURCHASE_DEFAULTS);
  const quickAmounts = useAdminConfig("payment.quon.quick_amounts", DEFAULT_QUICK_AMOUNTS, amountList).value;
  const terms = {
    unitPrice: price.yuan,
    minQuantity: values["payment.quon.min_qty"],
    maxQuantity: values["payment.quon.max_qty"],
    accountCap: values["payment.quon.account_cap"],
  };
  // The quick amounts do not count towards `isLoading`, since they are mere shortcuts and no total
  // depends on them.
  return { terms, quickAmounts, isLoading: isLoading || price.isLoading };
}
