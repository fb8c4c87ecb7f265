/*
 * Drives the authorization dialog: it holds the typed number, looks up and vets the candidate, and
 * performs the grant. The lookup's result is the only record of who was vetted, and `grant` takes
 * that candidate as its argument. A completed grant shows a toast and then calls back to the
 * owner, while objections, refusals and failures appear as toasts.
 */
import { useMutation } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { explainFailure, type RefusalWords, withReason } from "@/core/backend/explainFailure";
import { useDeed } from "@/core/deeds/useDeed";
import { normalizeCallNumber } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { type Candidate, findCandidate, vipAuthorization } from "./api";
import { isPseudo } from "./pseudoLevels";
import { refusals, textRule, texts } from "./texts";

export interface Authorizer {
  userId: string;
  cap: number;
  grantLevel: string;
}

/** An early answer; the backend checks all of it again. */
function objectionTo(candidate: Candidate | null, authorizerId: string) {
  // The order matters: a missing candidate must be ruled out before its fields are read, and a
  // missing `standing` before it is taken apart.
  if (!candidate) return texts.notFound;
  if (candidate.user_id === authorizerId) return texts.yourself;
  if (!candidate.standing) return texts.notInCircle;
  const { kyc_status, vip_level: level } = candidate.standing;
  if (kyc_status !== "verified") return texts.notVerified;
  // Null means no objection. A "pseudo_v" or "qualified" member passes, while "v1" counts as a
  // formal VIP and is turned down.
  return !level || level === "none" || level === "qualified" || isPseudo(level) ? null : texts.alreadyVip;
}

export function useAuthorizeProtege({ userId, cap, grantLevel }: Authorizer, onAuthorized: () => void) {
  const t = useText(textRule);
  const [number, setNumber] = useState("");
  // The normalized number is what gets looked up and what decides `canVerify`; the input keeps
  // showing the text as typed.
  const typed = normalizeCallNumber(number);

  const verification = useMutation({
    async mutationFn() {
      const found = await findCandidate(typed);
      const objection = objectionTo(found, userId);
      if (objection) toast.error(t(objection));
      // An objection resolves to null instead of throwing, so `onError` speaks only for lookups
      // that really failed and no objection is announced twice.
      return objection ? null : found;
    },
    onError: (error) => toast.error(explainFailure(error)),
  });

  const grant = useDeed(vipAuthorization(userId, grantLevel), {
    onDone() {
      toast.success(t(texts.authorized));
      onAuthorized();
    },
    onRefused({ code = "", reason }) {
      const words: RefusalWords = { ...refusals, max_authorizations_reached: texts.capReached(cap) };
      const known = words[code];
      toast.error(known ? t(known) : withReason(t(texts.failed), reason));
    },
  });

  return {
    number,
    // Resetting drops the earlier candidate, so a new number has to be verified before it can be
    // confirmed.
    changeNumber(text: string) {
      setNumber(text);
      verification.reset();
    },
    canVerify: typed !== "",
    verification,
    grant,
  };
}
