import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { serverNow, serverTime } from "@/core/async/serverClock";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { TRANSFER_WINDOW_MS } from "./rules";

/** `seller_number` is computed, and read only where it is asked for. */
export type NumberRow = Omit<Row<"number_marketplace">, "seller_number">;

/** Every read that a trade can change is named below this key. */
export const NUMBERS = "numbers";

export const reloadNumbers = () => reloadQueries([NUMBERS]);

export const selectNumbers = () => supabase.from("number_marketplace").select();

export const fetchNumberRow = (number: string) =>
  unwrap(selectNumbers().eq("zumi_number", number).maybeSingle());

export const numberRowQuery = (number: string) =>
  queryOptions({ queryKey: [NUMBERS, "row", number], queryFn: () => fetchNumberRow(number) });

export async function countRecentTransfers(number: string) {
  const transfers = await unwrap(
    supabase
      .from("number_ownership_history")
      .select("created_at")
      .eq("zumi_number", number)
      .in("transaction_type", ["user_transfer", "auction"])
      .gte("created_at", serverTime(serverNow() - TRANSFER_WINDOW_MS)),
  );
  return transfers.length;
}

const firstHandQuoteSchema = z.object({
  allowed: z.boolean(),
  reason: z.nullable(z.string()),
  tier: z.number(),
  score: z.number(),
  premium_level: z.string(),
  pattern_tags: z.array(z.string()),
  price_usd: z.number(),
  base_price_usd: z.number(),
});

export type FirstHandQuote = z.infer<typeof firstHandQuoteSchema>;

export async function fetchFirstHandQuote(number: string): Promise<FirstHandQuote> {
  return firstHandQuoteSchema.parse(await unwrap(supabase.rpc("rodeve_first_hand_quote", { _num: number })));
}

export const fetchAccount = (userId: string) =>
  unwrap(supabase.from("users").select("benefit_zumi_number, kyc_status").eq("user_id", userId).single());
