import { DEFAULT_POOL_SHARE, DEFAULT_TICKET_PRICE, type Season } from "../../season/season";
import { amountOf, decimalOf, instantOf, textOf, utcMinuteOf, wholeOf } from "../season/typedValues";

export const prizeFormOf = (prize: Season["lucky_prizes"][number]) => ({
  rank: textOf(prize.rank),
  type: prize.type,
  name: prize.name,
  value: textOf(prize.value),
  currency: textOf(prize.currency),
  image_url: textOf(prize.image_url),
  description: textOf(prize.description),
  /** No field edits it, and a save keeps it. */
  delivery: textOf(prize.delivery),
});

export const luckyFormOf = (season: Season | null) => ({
  lucky_draw_enabled: season?.lucky_draw_enabled ?? true,
  lucky_ticket_price: textOf(season?.lucky_ticket_price ?? "20.00"),
  // Rounded, or 0.07 would show as 7.000000000000001.
  lucky_prize_pool_pct: textOf(Math.round((season?.lucky_prize_pool_pct || DEFAULT_POOL_SHARE) * 1e6) / 1e4),
  lucky_draw_count: textOf(season?.lucky_draw_count ?? 1),
  lucky_max_tickets_per_user: textOf(season?.lucky_max_tickets_per_user ?? 0),
  lucky_draw_date: utcMinuteOf(season?.lucky_draw_date),
  lucky_prize_amounts: (season?.lucky_prize_amounts ?? [500]).map(textOf),
  lucky_prizes: (season?.lucky_prizes ?? []).map(prizeFormOf),
});

export const luckyRecordOf = (form: ReturnType<typeof luckyFormOf>) => ({
  lucky_draw_enabled: form.lucky_draw_enabled,
  lucky_ticket_price: amountOf(form.lucky_ticket_price) || DEFAULT_TICKET_PRICE,
  lucky_prize_pool_pct: (decimalOf(form.lucky_prize_pool_pct) ?? 0) / 100 || DEFAULT_POOL_SHARE,
  lucky_draw_count: wholeOf(form.lucky_draw_count) || 1,
  lucky_max_tickets_per_user: wholeOf(form.lucky_max_tickets_per_user) ?? 0,
  lucky_draw_date: instantOf(form.lucky_draw_date),
  lucky_prize_amounts: form.lucky_prize_amounts.map((amount) => decimalOf(amount) ?? 0),
  lucky_prizes: form.lucky_prizes.map(({ rank, type, name, value, ...optional }) => ({
    rank: wholeOf(rank) ?? 1,
    type,
    name,
    value: decimalOf(value) ?? 0,
    ...Object.fromEntries(Object.entries(optional).filter(([, text]) => text !== "")),
  })),
});
