import { useQuery } from "@tanstack/react-query";
import { isBoundHere } from "@/accounts/biometric/availability";
import { identityRowsQuery } from "@/accounts/identity/hub/api";
import { identityProgress } from "@/accounts/identity/hub/progress";
import { circleSummaryQuery } from "@/circles/circles/api";
import { ladderStandingQuery } from "@/circles/vip/api";
import { numberSummaryQuery } from "./api";

/**
 * All that the profile page reads, side by side. A part stays undefined until it is known: for whoever is signed out, it
 * is not nothing.
 */
export function useStanding(accountId: string | null) {
  const identity = useQuery(identityRowsQuery(accountId ?? undefined));
  const numbers = useQuery(numberSummaryQuery(accountId));
  const ladder = useQuery(ladderStandingQuery(accountId ?? undefined));
  const circles = useQuery({ ...circleSummaryQuery, enabled: accountId !== null });

  const failed = [identity, numbers, ladder, circles].filter(({ isError }) => isError);
  const progress = identityProgress(identity.data);
  return {
    numbers: numbers.data,
    ladder: accountId ? ladder.data : undefined,
    figures: circles.data,
    kycStatus: identity.data?.account?.kyc_status,
    hasFullKyc: progress.document === "done" && progress.advanced === "done",
    verifiedPhone: progress.phone,
    biometricBound: progress.biometricBound || isBoundHere(accountId),
    reloadIdentity: identity.refetch,
    // What failed as the session ended can't be read again without one.
    hasFailed: accountId !== null && failed.length > 0,
    retry: () => Promise.all(failed.map(({ refetch }) => refetch())),
  };
}

export type Standing = ReturnType<typeof useStanding>;
