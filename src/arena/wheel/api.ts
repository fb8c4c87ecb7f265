/*
 * Counts the user's spins of the day and draws new ones. The count reads stored results, while the
 * draw itself happens in a database function whose reply is checked before use.
 */
import { queryOptions, skipToken } from "@tanstack/react-query";
import * as z from "zod/mini";
import { serverTime } from "@/core/async/serverClock";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { COUNT_ONLY, countOf } from "@/core/backend/rows";
import { defineDeed } from "@/core/deeds/defineDeed";
import { ARENA_KEY } from "../season/api";
import { wheelPrizesSchema } from "../season/season";

function countSpinsToday(userId: string) {
  // A date without a time is parsed as midnight UTC, so the device's time zone does not shift the
  // start of the day.
  const midnight = new Date(serverTime().slice(0, 10)).toISOString();
  return countOf(
    supabase.from("spin_results").select("id", COUNT_ONLY).eq("user_id", userId).gte("created_at", midnight),
  );
}

export const spinsTodayQuery = (userId: string | null) =>
  queryOptions({
    queryKey: [ARENA_KEY, "spins_today", userId],
    queryFn: userId ? () => countSpinsToday(userId) : skipToken,
  });

/**
 * The slice is a position in this same prizes list, so the two must be used together.
 */
const spinSchema = z.object({ slice: z.number(), prizes: wheelPrizesSchema });

/** The prize is drawn and stored by now. `prizes` are those it was drawn from, which may be newer than ours. */
export const wheelSpin = defineDeed("wheel-spin", () => ({
  act: async (_order: null, p_key) => spinSchema.parse(await unwrap(supabase.rpc("spin_wheel", { p_key }))),
}));
