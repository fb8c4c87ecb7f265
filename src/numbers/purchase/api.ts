import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callMoneyAction } from "@/core/backend/moneyAction";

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

const quoteSchema = z.object({
  base_price_usd: z.number(),
  fee_pct: z.number(),
  fee_amount_usd: z.number(),
  buyer_total_usd: z.number(),
  quon_marketplace_discount: z.number(),
  payment_options: z.array(z.object({ method: z.enum(["USD", "Quon"]), amount: z.number() })),
  ios_usd_blocked: z.boolean(),
});

export type PurchaseQuote = z.infer<typeof quoteSchema>;

/** Asked anew at every opening, but never by itself: a payment whose reply was lost repeats the same total. */
export const purchaseQuoteQuery = (
  { id, zumi_number }: Target,
  intent: PurchaseMode,
  pay_method: PayMethod,
) =>
  queryOptions({
    queryKey: ["number-quote", intent, id, zumi_number, pay_method],
    queryFn: () =>
      callMoneyAction("marketplace-quote", { intent, listing_id: id, zumi_number, pay_method }, quoteSchema),
    gcTime: 0,
    refetchOnReconnect: false,
  });

const PURCHASE_FUNCTIONS: Record<PurchaseMode, string> = {
  buy: "rodeve-buy",
  transfer: "rodeve-transfer",
  first_hand: "rodeve-first-hand-generate",
};

export interface Payment {
  pay_method: PayMethod;
  expected_total: number;
}

export function buyNumber({ id, zumi_number }: Target, mode: PurchaseMode, payment: Payment, key: string) {
  const target = mode === "first_hand" ? { zumi_number, confirm: true } : { listing_id: id };
  return callMoneyAction(
    PURCHASE_FUNCTIONS[mode],
    { ...target, ...payment, idempotency_key: key },
    z.unknown(),
  );
}

const shortfallSchema = z.object({ details: z.object({ topup_qty: z.number() }) });

/** The whole Quon that a refused purchase offers to top up, if it does. */
export function topUpQuantityOf(refusal: unknown): number {
  return Math.ceil(shortfallSchema.safeParse(refusal).data?.details.topup_qty ?? 0);
}

export function openSpecialTopUp({ id, zumi_number }: Target, qty_quon: number) {
  const target = id ? { ref_table: "number_marketplace", ref_id: id } : { zumi_number };
  return callMoneyAction(
    "quon-purchase-init",
    { qty_quon, purpose: "number_purchase", ...target },
    z.object({ session_url: z.string() }),
  );
}
