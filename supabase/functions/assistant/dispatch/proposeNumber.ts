import type { Sql } from "postgres";
import { z } from "zod";
import { type Intent, operation } from "./intents.ts";

const TRIES = 30;
/** Behind the country's "21" and a digit that keeps the number in the open range. */
const FREE_PLACES = 8;

const randomDigits = (count: number) =>
  Array.from(crypto.getRandomValues(new Uint8Array(count)), (value) => value % 10).join("");

/** A whole number that holds the wished digits, in most cases at its end. */
function numberWith(wished: string) {
  const others = randomDigits(FREE_PLACES - wished.length);
  return `21${2 + (Number(randomDigits(1)) % 8)}${others}${wished}`;
}

const wishSchema = z.object({
  intent: z.literal("assets.number.first_hand_generate"),
  result: z.object({
    params: z.strictObject({ wished: z.string().max(FREE_PLACES).default("") }),
  }),
});

/**
 * Completes a request for "a new number with a 7" by one that can be issued, or else looks on the market. The card asks
 * before it is bought.
 */
export async function proposeNumber(sql: Sql, intent: Intent): Promise<Intent> {
  const wish = wishSchema.safeParse(intent).data?.result.params;
  if (!wish) return intent;
  const candidates = Array.from({ length: TRIES }, () => numberWith(wish.wished));
  const [free] = await sql<{ zumi_number: string }[]>`
    select zumi_number from unnest(${candidates}::text[]) as zumi_number
    where private.first_hand_refusal(zumi_number) is null limit 1`;
  return free
    ? { ...intent, result: { ...intent.result, params: free } }
    : operation("number_market_action", "assets.number.search_market", "搜索号码", { contains: wish.wished });
}
