import * as z from "zod/mini";
import type { Row } from "@/core/backend/client";
import { optionalText } from "@/platform/text/optionalText";

export const DEFAULT_FREE_VOTES = 3;
export const DEFAULT_TICKET_PRICE = 20;
export const DEFAULT_POOL_SHARE = 0.1;

export const wheelPrizesSchema = z.array(
  z.object({
    name: z.string(),
    weight: z.optional(z.number().check(z.minimum(0))),
    color: z.optional(z.string()),
  }),
);

const luckyPrizeSchema = z.object({
  rank: z.catch(z.number(), 1),
  type: z.catch(z.string(), "physical"),
  name: z.catch(z.string(), ""),
  value: z.catch(z.number(), 0),
  /** Without one, the season's. */
  currency: optionalText,
  image_url: optionalText,
  /** Highlights, parted by "·". */
  description: optionalText,
  delivery: optionalText,
});

export type WheelPrize = z.infer<typeof wheelPrizesSchema>[number];
export type Season = ReturnType<typeof parseSeason>;

/** A season with its lists of prizes read. An operator may have written anything into them. */
export function parseSeason(row: Row<"arena_config">) {
  return {
    ...row,
    wheel_prizes: wheelPrizesSchema.safeParse(row.wheel_prizes).data ?? [],
    lucky_prizes: z.array(luckyPrizeSchema).safeParse(row.lucky_prizes).data ?? [],
    lucky_prize_amounts: z.array(z.number()).safeParse(row.lucky_prize_amounts).data ?? [500],
  };
}

/** When the voting ends: what the countdown shows, the backend holds to. */
export const votingEnd = (season: Season | null, contest: { end_at: string | null } | null) =>
  season?.voting_end_date ?? season?.end_date ?? contest?.end_at ?? null;
