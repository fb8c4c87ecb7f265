import type { Text } from "@/core/language/text";
import { texts as luckyTexts, prizeTexts } from "../lucky/texts";
import { PARTIES, texts as revenueTexts } from "../revenue/texts";
import type { ArenaConfigForm } from "./configForm";
import { texts } from "./texts";

/** What the console calls a season's fields. */
export const FIELD_LABELS: Record<keyof ArenaConfigForm, Text> = {
  season_name: texts.seasonName,
  start_date: texts.start,
  end_date: texts.end,
  is_active: texts.live,
  price_normal_vote: texts.normalPrice,
  price_lucky_vote: texts.luckyPrice,
  prize_pool: texts.prizePool,
  free_voting_enabled: texts.freeVotes,
  unlimited_free_voting: texts.unlimited,
  free_votes_per_day: texts.perDay,
  invite_bonus: texts.inviteBonus,
  login_bonus: texts.loginBonus,
  wheel_enabled: texts.wheel,
  wheel_slots: texts.slots,
  wheel_prizes: texts.prizes,
  wheel_cost: texts.cost,
  wheel_max_spins_per_day: texts.maxSpins,
  layer1_splits: revenueTexts.contestRevenue,
  owner_zumi_id: PARTIES[1],
  organizer_zumi_id: PARTIES[2],
  sponsor_zumi_id: PARTIES[3],
  lucky_draw_enabled: luckyTexts.title,
  lucky_ticket_price: luckyTexts.ticketPrice,
  lucky_prize_pool_pct: luckyTexts.poolShare,
  lucky_draw_count: luckyTexts.winners,
  lucky_max_tickets_per_user: luckyTexts.maxTickets,
  lucky_draw_date: luckyTexts.date,
  lucky_prize_amounts: prizeTexts.amounts,
  lucky_prizes: prizeTexts.prizes,
};
