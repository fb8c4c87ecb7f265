/*
 * Sends friend requests for a page and tells where each person stands. What happens here is kept
 * by user id and laid over what the loaded person says, so a row changes without loading again. A
 * request moves from "adding" to "asked" or "added", or back to "add" after a failure.
 */
import { useState } from "react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { type Person, requestFriendship } from "./api";
import { texts } from "./texts";

export type RequestState = "add" | "adding" | "asked" | "added";

/** The requests that a page sends, and where each person on it stands. */
export function useFriendRequests(source: "manual" | "imported") {
  const t = useText();
  const askToSignIn = useAskToSignIn();
  const { accountId } = useAuthReady();
  const [states, setStates] = useState<Record<string, RequestState>>({});

  /** Gives what to tell of the stored request, or false after a failure, which has been reported. */
  async function add(person: Person) {
    const otherId = person.user_id;
    if (!accountId) {
      askToSignIn(t(texts.logIn));
      return false;
    }
    if (accountId === otherId) {
      toast.error(t(texts.notYourself));
      return false;
    }
    // Builds on the latest map, not on that of the render, as several requests can run at once and
    // would otherwise wipe out each other's marks.
    const mark = (state: RequestState) => setStates((known) => ({ ...known, [otherId]: state }));
    mark("adding");
    try {
      const areFriends = await requestFriendship(accountId, person, source);
      // The request itself completes the friendship if the other side had confirmed before.
      mark(areFriends ? "added" : "asked");
      return areFriends ? texts.friendsNow : texts.requestSent;
    } catch (error) {
      toast.error(t(texts.addFailed), { id: "add-friend", description: explainFailure(error) });
      mark("add");
      return false;
    }
  }

  // A confirmed friendship has both flags set, so `has_answered` must be looked at first: true and
  // true is "added", while `already_friend` alone is "asked".
  const stateOf = ({ user_id, already_friend, has_answered }: Person) =>
    states[user_id] ?? (has_answered ? "added" : already_friend ? "asked" : "add");
  return { add, stateOf };
}
