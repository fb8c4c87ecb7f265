import { useQuery } from "@tanstack/react-query";
import { useAuthReady } from "@/core/auth/session";
import { DEFAULT_FREE_VOTES } from "../season/season";
import { useArenaConfig } from "../season/useArenaConfig";
import { freeVotesUsedQuery } from "./api";

const UNLIMITED = 999;

/** The user's free votes for the rest of the day. Until they are counted it is all of them: the backend decides. */
export function useFreeVotesLeft() {
  const { config } = useArenaConfig();
  const { data: used = 0 } = useQuery(freeVotesUsedQuery(useAuthReady().accountId));
  if (config?.unlimited_free_voting) return UNLIMITED;
  return Math.max(0, (config?.free_votes_per_day ?? DEFAULT_FREE_VOTES) - used);
}
