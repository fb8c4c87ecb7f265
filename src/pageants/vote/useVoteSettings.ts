/*
 * Reads the prices, limits and test switch for voting from the admin configuration and gives them
 * short names. `DEFAULTS` lists the numeric keys to ask for.
 */
import * as z from "zod/mini";
import { useAdminConfig, useAdminConfigValues } from "@/core/config/useAdminConfig";

const DEFAULTS = {
  "arena.paid_vote_price_quon": 2.88,
  "arena.lottery_vote_price_quon": 28.8,
  "arena.free_vote_daily_limit": 5,
  "arena.engagement_to_vote_ratio": 100,
};

const textOrSwitch = z.union([z.string(), z.boolean()]);

export function useVoteSettings() {
  const { values } = useAdminConfigValues(DEFAULTS);
  // The switch may come as a boolean or as text: `true` and "true" turn test mode on, while "TRUE"
  // and "1" do not.
  const testMode = useAdminConfig<string | boolean>("arena.test_mode_no_charge", true, textOrSwitch);
  return {
    prices: { paid: values["arena.paid_vote_price_quon"], lottery: values["arena.lottery_vote_price_quon"] },
    freeLimit: values["arena.free_vote_daily_limit"],
    pointsPerVote: values["arena.engagement_to_vote_ratio"],
    testMode: String(testMode.value) === "true",
  };
}
