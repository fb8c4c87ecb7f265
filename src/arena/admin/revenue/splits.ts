import * as z from "zod/mini";

const share = z.catch(z.number(), 0);

const splitsSchema = z.object({
  operating_costs: share,
  contest_owner: share,
  organizer: share,
  prize_sponsor: share,
  ecosystem_pool: share,
});

/** A season's revenue in percent. */
export type Splits = z.infer<typeof splitsSchema>;

const DEFAULT_SPLITS = {
  operating_costs: 10,
  contest_owner: 30,
  organizer: 5,
  prize_sponsor: 15,
  ecosystem_pool: 40,
};

export const readSplits = (stored: unknown): Splits => splitsSchema.safeParse(stored).data ?? DEFAULT_SPLITS;

/** What the four parties leave, which is negative when they take too much. */
export function poolOf({ operating_costs, contest_owner, organizer, prize_sponsor }: Splits) {
  return Math.round((100 - operating_costs - contest_owner - organizer - prize_sponsor) * 1e4) / 1e4;
}
