import { queryOptions } from "@tanstack/react-query";
import { knownUserId } from "@/core/auth/session";
import { type NewRow, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";
import { deleteRow } from "@/core/editing/deleteRow";
import { translationsOf } from "@/core/language/keptTranslations";
import { withWebAddresses } from "../media/postMedia";
import { forgetCachedPost, readCachedFeed, writeCachedFeed } from "./feedCache";
import {
  DEFAULT_POST_LANGUAGE,
  type FeedPost,
  MALL_ENTRY_PREFIX,
  type PostType,
  UNNAMED_AUTHOR,
  unstoredPost,
} from "./feedPost";

const FEED_LENGTH = 50;
const FEEDS_KEY = ["posts", "feed"];

const writtenText = ({ id, description, title }: FeedPost) => ({ id, text: description || title || "" });

/** The feed's translations, which stay as long as it lists their posts. */
const translationsIn = (type: PostType, userId: string | null) => translationsOf(`feed:${type}`, userId);

async function fetchPosts(type: PostType): Promise<FeedPost[]> {
  const rows = await unwrap(
    supabase
      .from("posts")
      .select(
        "id, user_id, title, description, media_url, thumbnail_url, original_language, view_count, like_count, comment_count, created_at, display_name, avatar_url",
      )
      .eq("type", type)
      .order("created_at", { ascending: false })
      .limit(FEED_LENGTH),
  );
  return rows.map((row) => ({
    ...withWebAddresses(row),
    original_language: row.original_language ?? DEFAULT_POST_LANGUAGE,
    display_name: row.display_name || UNNAMED_AUTHOR,
  }));
}

async function fetchMallEntries(): Promise<FeedPost[]> {
  const products = await unwrap(
    supabase
      .from("mall_products")
      .select("id, title, description, cover_url, created_at")
      .eq("status", "active")
      .order("created_at", { ascending: false })
      .limit(FEED_LENGTH),
  );
  return products.map(({ id, cover_url, ...product }) =>
    unstoredPost({ ...product, id: MALL_ENTRY_PREFIX + id, media_url: cover_url, thumbnail_url: cover_url }),
  );
}

/** When one of the two reads fails, the other's rows are shown, if it has any. */
async function fetchProducts(): Promise<FeedPost[]> {
  const reads = await Promise.allSettled([fetchPosts("product"), fetchMallEntries()]);
  const entries = reads.flatMap((read) => (read.status === "fulfilled" ? read.value : []));
  const failed = reads.find((read) => read.status === "rejected");
  if (failed && entries.length === 0) throw failed.reason;
  return entries.sort((a, b) => Date.parse(b.created_at) - Date.parse(a.created_at));
}

const KEPT_MS = 60 * 60_000;

/**
 * Newer posts push out the one that is being read, and with it a comment that is being written. So an open feed that could be
 * read stays as it is until its reader comes back after an hour.
 */
const isDueAgain = ({ state }: { state: { status: string; dataUpdatedAt: number } }) =>
  !document.querySelector("[role=dialog]") &&
  (state.status === "error" || Date.now() - state.dataUpdatedAt > KEPT_MS);

/** Starts from the device's copy at every opening, and replaces that with what it reads. */
export const feedQuery = (type: PostType) =>
  queryOptions({
    queryKey: [...FEEDS_KEY, type],
    async queryFn({ signal }) {
      const posts = await (type === "product" ? fetchProducts() : fetchPosts(type));
      // A read that was given up may predate a deletion.
      if (signal.aborted) return posts;
      writeCachedFeed(type, posts);
      void knownUserId().then((userId) => translationsIn(type, userId).keepOnly(posts.map(writtenText)));
      return posts;
    },
    initialData: () => readCachedFeed(type),
    gcTime: 0,
    refetchOnReconnect: isDueAgain,
    refetchOnWindowFocus: isDueAgain,
  });

/** Shows the reader's own views in the open feed, without reading it again. */
export function addToShownViews(type: PostType, postIds: string[]) {
  queryClient.setQueryData(feedQuery(type).queryKey, (posts) =>
    posts?.map((post) => (postIds.includes(post.id) ? { ...post, view_count: post.view_count + 1 } : post)),
  );
}

/** Keeps the open feeds from showing another number of comments than the post has. */
export function showCommentCount(postId: string, comment_count: number) {
  queryClient.setQueriesData<FeedPost[]>({ queryKey: FEEDS_KEY }, (posts) =>
    posts?.map((post) => (post.id === postId ? { ...post, comment_count } : post)),
  );
}

/** Tells a chosen file from others, also when it is chosen again. */
export const identityOf = ({ name, size, lastModified }: File) => ({ name, size, lastModified });

type NewPost = NewRow<"posts"> & { type: PostType };

const newPost = defineDeed("post", (type: PostType) => ({
  subject: type,
  async act(_draft: unknown, id, post?: NewPost) {
    if (post) await unwrap(supabase.from("posts").insert({ ...post, id }));
    return id;
  },
}));

/**
 * Stores a post, and shows it in the feed if that is open. After a lost reply the same `draft` is stored only once;
 * it is what the user sent, for a post whose files get new addresses at every try. Gives the post's id.
 */
export async function publishPost(post: NewPost, draft: unknown = post): Promise<string> {
  try {
    return await performDeed(newPost(post.type), draft, { means: post });
  } finally {
    // A post whose reply was lost stands there all the same.
    void reloadQueries(feedQuery(post.type).queryKey);
  }
}

/** Where else it was published, and is deleted along with it. */
export const outsidePlatformsOf = (postId: string): Promise<string[]> =>
  unwrap(supabase.rpc("outside_platforms", { p_post_id: postId }));

export async function deletePost(postId: string): Promise<void> {
  await unwrap(deleteRow("posts", { id: postId }));
  forgetCachedPost(postId);
  queryClient.setQueriesData<FeedPost[]>({ queryKey: FEEDS_KEY }, (posts) =>
    posts?.filter(({ id }) => id !== postId),
  );
  void reloadQueries(FEEDS_KEY);
}

/** Never fails: a lost view is no loss to the reader. */
export async function incrementPostView(postId: string): Promise<void> {
  await supabase.rpc("increment_post_view", { p_post_id: postId });
}

export async function incrementPostViews(postIds: string[]): Promise<void> {
  await supabase.rpc("increment_post_views", { p_post_ids: postIds });
}

/** Null when there is no translation to show. */
export const translatePost = (type: PostType, userId: string | null, post: FeedPost, to: string) =>
  translationsIn(type, userId).ask(writtenText(post), post.original_language, to);

/** One that was made before, also on an earlier day. */
export const knownTranslation = (type: PostType, userId: string | null, post: FeedPost, to: string) =>
  translationsIn(type, userId).find(writtenText(post), to);
