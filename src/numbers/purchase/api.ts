import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { callMoneyAction, platformSourceHeaders } from "@/core/backend/moneyAction";
import { BackendError, unwrap } from "@/core/backend/outcome";
import { readOnlyWhenAsked } from "@/core/backend/queryClient";
import type { ReplyOf } from "@/core/backend/serverFunctions";
import { defineDeed } from "@/core/deeds/defineDeed";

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
const offerOf = ({ id }: Pick<Target, "id">, mode: PurchaseMode) =>
  mode === "first_hand" || id === null
    ? ({ intent: "first_hand" } as const)
    : { intent: mode, listing_id: id };

/** Asked anew at every opening, but never by itself: a payment whose reply was lost repeats the same total. */
export const purchaseQuoteQuery = (target: Target, mode: PurchaseMode, pay_method: PayMethod) =>
  queryOptions({
    queryKey: ["number-quote", mode, target.id, target.zumi_number, pay_method],
    queryFn: () =>
      unwrap(
        callApi(
          "marketplace-quote",
          { ...offerOf(target, mode), zumi_number: target.zumi_number, pay_method },
          { allowAnonymous: true, headers: platformSourceHeaders() },
        ),
      ),
    gcTime: 0,
    ...readOnlyWhenAsked,
  });

export interface NumberOrder {
  zumi_number: string;
  /** Null for a number that is yet to be issued. */
  listingId: string | null;
  mode: PurchaseMode;
  /** Who pays: the buyer in one of their currencies, or My AI. */
  payer: PayMethod | "My AI";
  expected_total: number;
}

type Declined = Extract<ReplyOf<"myai-purchase-number">, { action: string }>;

/** My AI may not pay for the number, or cannot. */
export class DeclinedByMyAI extends BackendError {
  readonly offer: Declined;

  constructor(offer: Declined) {
    super({ code: "ai_cannot_pay", message: offer.message });
    this.offer = offer;
  }
}

async function buyNumber(
  { zumi_number, listingId, mode, payer, expected_total }: NumberOrder,
  idempotency_key: string,
): Promise<void> {
  const agreed = { expected_total, idempotency_key };
  if (payer === "My AI") {
    const reply = await callMoneyAction("myai-purchase-number", { ...agreed, zumi_number, confirm: true });
    if ("action" in reply) throw new DeclinedByMyAI(reply);
    return;
  }
  const order = { ...agreed, pay_method: payer };
  const { intent, listing_id } = offerOf({ id: listingId }, mode);
  if (intent === "first_hand") {
    await callMoneyAction("rodeve-first-hand-generate", { ...order, zumi_number, confirm: true });
  } else {
    await callMoneyAction(intent === "buy" ? "rodeve-buy" : "rodeve-transfer", { ...order, listing_id });
  }
}

export const numberPurchase = defineDeed("number-purchase", () => ({ act: buyNumber }));

const shortfallSchema = z.object({ details: z.object({ topup_qty: z.number() }) });

/** The whole Quon that a refused purchase offers to top up, if it does. */
export function topUpQuantityOf(refusal: unknown): number {
  return Math.ceil(shortfallSchema.safeParse(refusal).data?.details.topup_qty ?? 0);
}

export interface TopUpOrder {
  qty_quon: number;
  /** In yuan, as it was shown. */
  expected_total: number;
}

export function openSpecialTopUp({ id, zumi_number }: Target, order: TopUpOrder) {
  const target = id ? ({ ref_table: "number_marketplace", ref_id: id } as const) : { zumi_number };
  return callMoneyAction("quon-purchase-init", { ...order, purpose: "number_purchase", ...target });
}
