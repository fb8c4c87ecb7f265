import type { ISql } from "postgres";
import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";

export const zumiNumber = z.string().regex(/^\d{11}$/);

/** As typed into a card. What is no number is refused as one that the user does not hold, or nobody has. */
export const typedNumber = z.string().trim().max(32);

export const usdAmount = z.number().min(0.01).max(1e9);

export const listPrice = usdAmount.min(1);

export const TRADE_LIMIT = { calls: 60, seconds: 60 };

export async function numberOfListing(sql: ISql, listingId: string) {
  const [row] = await sql<{ zumi_number: string }[]>`
    select zumi_number from number_marketplace where id = ${listingId}`;
  if (!row) throw new Refusal("not_for_sale");
  return row.zumi_number;
}
