import { useQuery } from "@tanstack/react-query";
import { useAuthReady } from "@/core/auth/session";
import { readUserWallet } from "@/wallet/balance/api";
import { readSubscribedTier } from "./api";

/** Who the user is, their plan's tier, and the dollars on which the delegate's cap rests. */
export function useLetterloomPlan() {
  const { accountId: userId, isReady } = useAuthReady();
  const plan = useQuery({
    queryKey: ["letterloom", "plan", userId],
    async queryFn() {
      const [tier, wallet] = userId
        ? await Promise.all([readSubscribedTier(userId), readUserWallet(userId)])
        : [];
      return {
        tier: tier ?? "lite",
        walletAvailableUsd: wallet ? Math.max(0, wallet.usd_balance - wallet.frozen_usd) : 0,
      };
    },
    enabled: isReady,
    gcTime: 0,
  });
  return { userId, plan };
}
