import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callMoneyAction } from "@/core/backend/moneyAction";
import type { ReplyOf } from "@/core/backend/serverFunctions";

export type PayMethod = "USD" | "Quon";
export type PurchaseMode = "buy" | "transfer" | "first_hand";

export interface PurchaseListing {
  /** Null for a number that is yet to be issued. */
  id: string | null;
  zumi_number: string;
  price: number | null;
  premium_level?: string | null;
  tier_level?: number | null;
  pattern_tags: string[] | null;
}

type Target = Pick<PurchaseListing, "id" | "zumi_number">;

export type PurchaseQuote = ReplyOf<"marketplace-quote">;

/** The platform sells a number that is yet to be issued. Any other has a listing. */
const offerOf = ({ id }: Target, mode: PurchaseMode) =>
  mode === "first_hand" || id === null
    ? ({ intent: "first_hand" } as const)
    : { intent: mode, listing_id: id };

/** Asked anew at every opening, but never by itself: a payment whose reply was lost repeats the same total. */
export const purchaseQuoteQuery = (target: Target, mode: PurchaseMode, pay_method: PayMethod) =>
  queryOptions({
    queryKey: ["number-quote", mode, target.id, target.zumi_number, pay_method],
    queryFn: () =>
      callMoneyAction("marketplace-quote", {
        ...offerOf(target, mode),
        zumi_number: target.zumi_number,
        pay_method,
      }),
    gcTime: 0,
    refetchOnReconnect: false,
  });

export interface Payment {
  pay_method: PayMethod;
  expected_total: number;
}

export function buyNumber(target: Target, mode: PurchaseMode, payment: Payment, key: string) {
  const order = { ...payment, idempotency_key: key };
  const { intent, listing_id } = offerOf(target, mode);
  if (intent === "first_hand") {
    const { zumi_number } = target;
    return callMoneyAction("rodeve-first-hand-generate", { ...order, zumi_number, confirm: true });
  }
  return callMoneyAction(intent === "buy" ? "rodeve-buy" : "rodeve-transfer", { ...order, listing_id });
}

const shortfallSchema = z.object({ details: z.object({ topup_qty: z.number() }) });

/** The whole Quon that a refused purchase offers to top up, if it does. */
export function topUpQuantityOf(refusal: unknown): number {
  return Math.ceil(shortfallSchema.safeParse(refusal).data?.details.topup_qty ?? 0);
}

export function openSpecialTopUp({ id, zumi_number }: Target, qty_quon: number) {
  const target = id ? ({ ref_table: "number_marketplace", ref_id: id } as const) : { zumi_number };
  return callMoneyAction("quon-purchase-init", { qty_quon, purpose: "number_purchase", ...target });
}
