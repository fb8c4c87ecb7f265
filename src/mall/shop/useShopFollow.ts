import { skipToken, useQuery } from "@tanstack/react-query";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { mallKey } from "../queries";
import { mallTexts } from "../texts";
import { countFollowers, followShop, isFollowing, unfollowShop } from "./api";

const followersKey = (shopId: string) => mallKey("followers", shopId);

export function useFollowerCount(shopId: string): number {
  return useQuery({ queryKey: followersKey(shopId), queryFn: () => countFollowers(shopId) }).data ?? 0;
}

export function useShopFollow(shopId: string) {
  const t = useText("zhOnly");
  const askToSignIn = useAskToSignIn();
  const userId = useAuthReady().accountId;
  const [toggling, run] = useExclusive();
  const queryKey = [...followersKey(shopId), userId];
  const { data: following = false, isLoading } = useQuery({
    queryKey,
    queryFn: userId ? () => isFollowing(shopId, userId) : skipToken,
  });

  async function toggleShopFollow() {
    if (!userId) return askToSignIn(t(mallTexts.pleaseLogIn));
    const { error } = await (following ? unfollowShop : followShop)(shopId, userId);
    if (error) toast.error(error.message);
    else queryClient.setQueryData(queryKey, !following);
    // Also after a refusal, whose cause may be that another device did the same first.
    void reloadQueries(followersKey(shopId));
  }

  return { following, busy: toggling || isLoading, toggle: () => run(toggleShopFollow) };
}
