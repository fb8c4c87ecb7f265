import { closedTexts } from "./texts";

/** Why an event takes no votes, or null while it does. In test mode people can try it out before the voting opens. */
export function whyClosed(status: string, testMode: boolean) {
  if (status === "ended") return closedTexts.event_ended;
  const isEarly = status === "upcoming" || status === "registration";
  return isEarly && !testMode ? closedTexts.voting_not_open : null;
}
