import { z } from "zod";
import { LONGEST } from "../_shared/catalogues/textLimits.ts";
import { deedFunction } from "../_shared/deedFunction.ts";
import { deedKey } from "../_shared/deedKey.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { listPrice, numberOfListing, TRADE_LIMIT, zumiNumber } from "./inputs.ts";

export const listForSale = userFunction({
  name: "rodeve-list-for-sale",
  input: z.object({
    zumi_number: zumiNumber,
    price_usd: listPrice,
    description: z.string().trim().max(LONGEST.number_marketplace.description).nullish(),
  }),
  rateLimit: TRADE_LIMIT,
  async handle({ input: { zumi_number, price_usd, description }, user, sql }) {
    const [data] = await sql<[{ already_listed: boolean }]>`
      select private.list_number(${user.id}, ${zumi_number}, ${price_usd}, ${description || null}) as already_listed`;
    return { data };
  },
});

export const unlist = deedFunction({
  name: "rodeve-unlist",
  input: z.object({ listing_id: z.guid() }),
  rateLimit: TRADE_LIMIT,
  async handle({ input, user, sql }) {
    const zumi_number = await numberOfListing(sql, input.listing_id);
    await sql`select private.unlist_number(${user.id}, ${zumi_number})`;
    return { zumi_number };
  },
});

export const swapNumber = userFunction({
  name: "rodeve-swap-number",
  input: z.object({
    /** As the holder was shown, like the fee in Quon. */
    old_zumi_number: zumiNumber.nullable(),
    target_zumi_number: zumiNumber,
    expected_fee: z.number(),
    idempotency_key: deedKey,
  }),
  rateLimit: TRADE_LIMIT,
  async handle({ input, user, sql }) {
    const { old_zumi_number, target_zumi_number: zumi_number, expected_fee, idempotency_key } = input;
    await sql`
      select private.swap_benefit_number(
        ${idempotency_key}, ${user.id}, ${old_zumi_number}, ${zumi_number}, ${expected_fee})`;
    return { zumi_number };
  },
});

export const renewHoldingFee = userFunction({
  name: "rodeve-renew-holding-fee",
  input: z.object({ zumi_number: zumiNumber, idempotency_key: deedKey }),
  rateLimit: TRADE_LIMIT,
  async handle({ input: { zumi_number, idempotency_key }, user, sql }) {
    const [receipt] = await sql<[{ paid_until: string }]>`
      select private.renew_holding_fee(${idempotency_key}, ${user.id}, ${zumi_number}) as paid_until`;
    return receipt;
  },
});
