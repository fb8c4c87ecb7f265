import { useHasPassed } from "@/core/async/useNow";
import type { PageantEvent } from "../events/api";
import { closedTexts } from "./texts";
import { useVoteSettings } from "./useVoteSettings";

/** Why an event takes no votes, or null while it does. In test mode people can try it out before the voting opens. */
export function useWhyClosed({ status, voting_ends_at }: Pick<PageantEvent, "status" | "voting_ends_at">) {
  const { testMode } = useVoteSettings();
  const isOver = useHasPassed(voting_ends_at);
  if (status === "ended") return closedTexts.event_ended;
  if (isOver) return closedTexts.voting_ended;
  const isEarly = status === "upcoming" || status === "registration";
  return isEarly && !testMode ? closedTexts.voting_not_open : null;
}
