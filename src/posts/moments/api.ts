import { queryOptions, skipToken } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { UNIQUE_VIOLATION } from "@/core/backend/failureCode";
import { BackendError, unwrap } from "@/core/backend/outcome";
import { knownTranslation, translatePost } from "../feed/api";
import type { FeedPost } from "../feed/feedPost";

/** Which of those posts the user likes. A reply is bounded, so all of a user's likes might not fit. */
export const likedPostsQuery = (userId: string | null, postIds: string[]) =>
  queryOptions({
    queryKey: ["posts", "liked", userId, postIds],
    queryFn:
      userId && postIds.length > 0
        ? async () => {
            const likes = await unwrap(
              supabase.from("post_likes").select("post_id").eq("user_id", userId).in("post_id", postIds),
            );
            return likes.map((like) => like.post_id);
          }
        : skipToken,
    gcTime: 0,
  });

/** Tells whether that changed anything: a like may be there already, unread yet or from another device. */
export async function saveLike(userId: string, postId: string, liked: boolean): Promise<boolean> {
  const like = { post_id: postId, user_id: userId };
  const likes = supabase.from("post_likes");
  const { data, error } = await (liked ? likes.insert(like) : likes.delete().match(like)).select("post_id");
  if (error && error.code !== UNIQUE_VIOLATION) throw new BackendError(error);
  return Boolean(data?.length);
}

/** Asked at most once while its card is shown, whatever the answer; only `refetch` asks again. */
export const translationQuery = (userId: string | null, post: FeedPost, lang: string) =>
  queryOptions({
    queryKey: ["posts", "translation", userId, post.id, lang],
    queryFn: () => translatePost("moment", userId, post, lang),
    initialData: () => knownTranslation("moment", userId, post, lang) ?? undefined,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  });
