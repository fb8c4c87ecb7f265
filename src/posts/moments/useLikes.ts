import { keepPreviousData, useQuery } from "@tanstack/react-query";
import { useMemo } from "react";
import { toast } from "sonner";
import { useObservable } from "@/core/async/useObservable";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import type { FeedPost } from "../feed/feedPost";
import { texts } from "../feed/texts";
import { likedPostsQuery, saveLike } from "./api";
import { createLikeQueue, type Like } from "./likeQueue";
import { textRule } from "./texts";

export function useLikes(posts: FeedPost[]) {
  const t = useText(textRule);
  const { accountId } = useAuthReady();
  const askToSignIn = useAskToSignIn();
  const postIds = posts.map(({ id }) => id);
  const liked = useQuery({
    ...likedPostsQuery(accountId, postIds),
    placeholderData: accountId ? keepPreviousData : undefined,
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another user's taps are not this one's
  const queue = useMemo(() => createLikeQueue((error) => toast.error(explainFailure(error))), [accountId]);
  const tapped = useObservable(queue.shown);

  const likeOf = ({ id, like_count }: FeedPost): Like =>
    tapped[id] ?? { liked: liked.data?.includes(id) ?? false, count: like_count };

  function toggle(post: FeedPost) {
    if (!accountId) return askToSignIn(t(texts.logIn));
    void queue.toggle(post.id, likeOf(post), (wanted) => saveLike(accountId, post.id, wanted));
  }

  return { likeOf, toggle };
}
