/*
 * Reads the user's posts in pages, newest first, and saves the view subscription of a post. The
 * creation time of a page's last post is where the next page starts.
 */
import { infiniteQueryOptions } from "@tanstack/react-query";
import { serverTime } from "@/core/async/serverClock";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { withWebAddresses } from "@/posts/media/postMedia";

/**
 * Also tells whether to go on: a page of 60 asks for another, one of 59 is the last.
 */
const PAGE_SIZE = 60;
/**
 * Every list's key begins with this, so one reload can reach all users and types.
 */
const MY_POSTS_KEY = ["my-posts"];

/** Each post brings its view subscription, so that the cards need no reads of their own. */
async function readMyPosts(userId: string, type: string, before: string) {
  let query = supabase
    .from("posts")
    .select(
      "id, user_id, type, title, description, created_at, media_url, thumbnail_url, view_count, like_count, metadata, post_view_subscriptions(active, window_code, frequency, expires_at)",
    )
    .eq("user_id", userId);
  // What the Blog tab shows is stored as an article.
  if (type !== "all") query = query.eq("type", type === "blog" ? "article" : type);
  // The first page passes "", which sets no bound. The comparison relies on the descending order
  // below.
  if (before) query = query.lt("created_at", before);
  const posts = await unwrap(query.order("created_at", { ascending: false }).limit(PAGE_SIZE));
  return posts.map(withWebAddresses);
}

export type MyPost = Awaited<ReturnType<typeof readMyPosts>>[number];

export const myPostsQuery = (userId: string | null, type: string) =>
  infiniteQueryOptions({
    queryKey: [...MY_POSTS_KEY, userId, type],
    // Signed out, this gives an empty page without a request.
    queryFn: async ({ pageParam }) => (userId ? readMyPosts(userId, type, pageParam) : []),
    initialPageParam: "",
    getNextPageParam: (page) => (page.length === PAGE_SIZE ? page.at(-1)?.created_at : undefined),
  });

export const reloadMyPosts = () => reloadQueries(MY_POSTS_KEY);

/**
 * The expiry is read with a post but is not part of what a save sends.
 */
export type ViewSubscription = Omit<MyPost["post_view_subscriptions"][number], "expires_at">;

/** Every change starts the tracking window afresh. */
export async function saveViewSubscription(
  post: MyPost,
  { active, window_code, frequency }: ViewSubscription,
) {
  const started_at = serverTime();
  // One row is kept per user and post, so a repeated save updates it.
  await unwrap(
    supabase
      .from("post_view_subscriptions")
      .upsert(
        { user_id: post.user_id, post_id: post.id, active, window_code, frequency, started_at },
        { onConflict: "user_id,post_id" },
      ),
  );
}
