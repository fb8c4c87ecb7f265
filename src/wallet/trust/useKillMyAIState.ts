import { useAIExecutionWallet } from "../balance/useAIExecutionWallet";
import { useAIAuthorization } from "./useAIAuthorization";

/** Whether the stop switch would have an authorization to revoke or money to return. */
export function useKillMyAIState() {
  const { hasActive } = useAIAuthorization();
  const { balance, isKilled } = useAIExecutionWallet();
  return { hasSomethingToKill: !isKilled && (hasActive || balance > 0), isKilled };
}
