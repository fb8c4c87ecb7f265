import { refusal } from "@/core/backend/outcome";
import { parseJson } from "@/platform/text/parseJson";
import { DEFAULT_FREE_VOTES, type Season, wheelPrizesSchema } from "../../season/season";
import { luckyFormOf, luckyRecordOf } from "../lucky/luckyForm";
import { readSplits } from "../revenue/splits";
import { amountOf, instantOf, textOf, utcMinuteOf, wholeOf } from "./typedValues";

export type ArenaConfigForm = ReturnType<typeof configFormOf>;

export const configFormOf = (season: Season | null) => ({
  season_name: textOf(season?.season_name),
  start_date: utcMinuteOf(season?.start_date),
  end_date: utcMinuteOf(season?.end_date),
  is_active: season?.is_active ?? false,
  price_normal_vote: textOf(season?.price_normal_vote),
  price_lucky_vote: textOf(season?.price_lucky_vote),
  prize_pool: textOf(season?.prize_pool),
  free_voting_enabled: season?.free_voting_enabled ?? true,
  unlimited_free_voting: season?.unlimited_free_voting ?? false,
  free_votes_per_day: textOf(season?.free_votes_per_day ?? DEFAULT_FREE_VOTES),
  invite_bonus: textOf(season?.invite_bonus),
  login_bonus: textOf(season?.login_bonus),
  wheel_enabled: season?.wheel_enabled ?? false,
  wheel_slots: textOf(season?.wheel_slots),
  wheel_prizes: season ? typedPrizesOf(season.wheel_prizes) : "",
  wheel_cost: textOf(season?.wheel_cost ?? 1),
  wheel_max_spins_per_day: textOf(season?.wheel_max_spins_per_day),
  layer1_splits: readSplits(season?.layer1_splits),
  owner_zumi_id: textOf(season?.owner_zumi_id),
  organizer_zumi_id: textOf(season?.organizer_zumi_id),
  sponsor_zumi_id: textOf(season?.sponsor_zumi_id),
  ...luckyFormOf(season),
});

/** In US dollars. The card's provider refuses less, so nobody could pay for such a vote. */
const LOWEST_CHARGE = 0.5;

function votePriceOf(text: string) {
  const price = amountOf(text);
  if (price && price < LOWEST_CHARGE) throw refusal("below_lowest_charge");
  return price;
}

/** With the weights that the wheel takes, or a season stored with a 0 could not be saved before it is changed. */
const typedPrizesOf = (prizes: Season["wheel_prizes"]) =>
  JSON.stringify(prizes.map((prize) => ({ ...prize, weight: prize.weight || 1 })));

function wheelPrizesOf(text: string) {
  const prizes = parseJson(text.trim() || "[]", wheelPrizesSchema);
  // The wheel takes a weight of 0 for 1, but whoever types it means that nobody wins the prize.
  if (!prizes || prizes.some(({ weight }) => weight === 0)) throw refusal("not_wheel_prizes");
  return prizes;
}

/** Throws a refusal if something is typed wrong. Its words stand in `saveRefusals`. */
export function configRecordOf(form: ArenaConfigForm) {
  const [start_date, end_date] = [instantOf(form.start_date), instantOf(form.end_date)];
  if (start_date && end_date && end_date <= start_date) throw refusal("ends_before_start");
  return {
    ...form,
    season_name: form.season_name || "Season 1",
    start_date,
    end_date,
    price_normal_vote: votePriceOf(form.price_normal_vote),
    price_lucky_vote: votePriceOf(form.price_lucky_vote),
    prize_pool: amountOf(form.prize_pool),
    free_votes_per_day: wholeOf(form.free_votes_per_day) || DEFAULT_FREE_VOTES,
    invite_bonus: wholeOf(form.invite_bonus),
    login_bonus: wholeOf(form.login_bonus),
    wheel_slots: wholeOf(form.wheel_slots) ?? 8,
    wheel_prizes: wheelPrizesOf(form.wheel_prizes),
    wheel_cost: wholeOf(form.wheel_cost) || 1,
    wheel_max_spins_per_day: wholeOf(form.wheel_max_spins_per_day),
    ...luckyRecordOf(form),
  };
}
