import { useAIExecutionWallet } from "../balance/useAIExecutionWallet";
import { useAIAuthorization } from "./useAIAuthorization";

/** Whether the stop switch would have an authorization to revoke or money to return. */
export function useKillMyAIState() {
  const authorization = useAIAuthorization();
  const wallet = useAIExecutionWallet();
  const { isKilled } = wallet;
  return {
    hasSomethingToKill: !isKilled && (authorization.hasActive || wallet.balance > 0),
    isKilled,
    isKnown: [authorization, wallet].every(({ isLoading, error }) => !isLoading && !error),
  };
}
