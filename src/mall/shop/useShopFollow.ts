/*
 * Reads whether the current account follows a shop and hands the caller a toggle for it. A toggle
 * goes to the backend first; the cached answer flips only once that succeeds, and the follower
 * count is reloaded either way.
 */
import { useQuery } from "@tanstack/react-query";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { mallTexts } from "../texts";
import { followerCountQuery, followingQuery, followShop, unfollowShop } from "./api";

export function useShopFollow(shopId: string) {
  const t = useText();
  const askToSignIn = useAskToSignIn();
  const userId = useAuthReady().accountId;
  const [toggling, run] = useExclusive();
  // Kept in a variable because the toggle writes its result under this same key, which is how the
  // new state reaches the screen.
  const query = followingQuery(shopId, userId);
  const { data: following = false, isLoading } = useQuery(query);

  async function toggleShopFollow() {
    if (!userId) return askToSignIn(t(mallTexts.pleaseLogIn));
    const { error } = await (following ? unfollowShop : followShop)(shopId, userId);
    if (error) toast.error(explainFailure(error));
    else queryClient.setQueryData(query.queryKey, !following);
    // Also after a refusal, whose cause may be that another device did the same first.
    void reloadQueries(followerCountQuery(shopId).queryKey);
  }

  // Loading counts as busy because following is then just the default false, and a toggle would
  // send a follow.
  return { following, busy: toggling || isLoading, toggle: () => run(toggleShopFollow) };
}
