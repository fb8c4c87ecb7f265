import { z } from "zod";
import { deedKey } from "../_shared/deedKey.ts";
import { Refusal, type RefusalForm, refusalOf } from "../_shared/Refusal.ts";
import { type Context, userFunction } from "../_shared/serverFunction.ts";
import { numberOfListing, TRADE_LIMIT, zumiNumber } from "./inputs.ts";
import { blocksUsd } from "./quotes.ts";

const agreed = z.object({
  /** The total that the buyer was shown. Any other is refused. */
  expected_total: z.number().optional(),
  idempotency_key: deedKey,
});
const payment = agreed.extend({ pay_method: z.enum(["USD", "Quon"]) });

interface Purchase extends z.infer<typeof agreed> {
  zumi_number: string;
  pay_method: "USD" | "Quon" | "ai";
  firstHandOnly: boolean;
}

async function buy({ sql, user, request }: Context & { user: { id: string } }, purchase: Purchase) {
  const { zumi_number, pay_method, firstHandOnly, expected_total = null, idempotency_key } = purchase;
  if (pay_method === "USD" && blocksUsd(request)) throw new Refusal("ios_usd_blocked");
  await sql`
    select private.buy_number(
      ${idempotency_key}, ${user.id}, ${zumi_number}, ${firstHandOnly}, ${pay_method}, ${expected_total})`;
  return { zumi_number };
}

/** SQL can only give the special top-up's quantity as a text. */
const withTopUpQuantity: RefusalForm = (refusal) => {
  const { code, message, details } = refusal;
  if (code !== "INSUFFICIENT_QUON" || !details) return refusal.toResponse();
  return new Refusal(code, message, { topup_qty: Number(details) }).toResponse();
};

const buyListing = <Name extends string>(name: Name) =>
  userFunction({
    name,
    input: payment.extend({ listing_id: z.guid() }),
    rateLimit: TRADE_LIMIT,
    refusalForm: withTopUpQuantity,
    async handle({ input, ...call }) {
      const zumi_number = await numberOfListing(call.sql, input.listing_id);
      return buy(call, { ...input, zumi_number, firstHandOnly: false });
    },
  });

export const buyNumber = buyListing("rodeve-buy");
export const transferNumber = buyListing("rodeve-transfer");

export const buyFirstHand = userFunction({
  name: "rodeve-first-hand-generate",
  input: payment.extend({ zumi_number: zumiNumber, confirm: z.literal(true) }),
  rateLimit: TRADE_LIMIT,
  refusalForm: withTopUpQuantity,
  handle: ({ input, ...call }) => buy(call, { ...input, firstHandOnly: true }),
});

type AssistantQuote = Record<
  "tier" | "score" | "price_usd" | "price_quon" | "quon_marketplace_discount" | "ai_wallet_balance",
  number
>;

export const buyThroughAssistant = userFunction({
  name: "myai-purchase-number",
  input: agreed.extend({ zumi_number: zumiNumber, confirm: z.boolean().optional() }),
  rateLimit: TRADE_LIMIT,
  async handle({ input, ...call }) {
    const { sql, user } = call;
    async function quote() {
      const [figures] = await sql<[AssistantQuote]>`
        select tier, private.number_score(${input.zumi_number}) as score,
          (price).buyer_total_usd::float as price_usd, (price).price_quon::float,
          (price).quon_marketplace_discount::float,
          private.quon_balance(${user.id}, 'ai')::float as ai_wallet_balance
        from private.offer_of_number(${input.zumi_number}, true, ${user.id}) as offer,
          private.check_number_purchase(${user.id}, ${input.zumi_number}, offer)`;
      return { ...figures, can_ai_pay: figures.ai_wallet_balance >= figures.price_quon };
    }
    if (!input.confirm) return quote();

    try {
      return await buy(call, { ...input, pay_method: "ai", firstHandOnly: true });
    } catch (error) {
      if (refusalOf(error)?.code !== "ai_cannot_pay") throw error;
      const { price_quon, ai_wallet_balance, can_ai_pay } = await quote();
      return {
        action: "show_payment_card",
        message: can_ai_pay ? "这笔付款不在 My AI 的授权范围内。" : "AI 钱包余额不足。",
        price_quon,
        ai_wallet_balance,
        shortfall_quon: Math.max(Math.round((price_quon - ai_wallet_balance) * 100) / 100, 0),
      };
    }
  },
});
