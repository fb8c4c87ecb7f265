import { useAIExecutionWallet } from "@/wallet/balance/useAIExecutionWallet";
import { useAIAuthorization } from "@/wallet/trust/useAIAuthorization";
import { useMyAIContract } from "@/wallet/trust/useMyAIContract";
import { readinessOf } from "./readiness";

export type MyAIReadiness = ReturnType<typeof useMyAIReadiness>;

/** Whether My AI may spend for the user, and what the user has to do next, live. */
export function useMyAIReadiness() {
  const state = { contract: useMyAIContract(), auth: useAIAuthorization(), wallet: useAIExecutionWallet() };
  return { ...readinessOf(state), ...state };
}
