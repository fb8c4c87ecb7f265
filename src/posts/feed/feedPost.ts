import * as z from "zod/mini";
import { serverNow, serverTime } from "@/core/async/serverClock";

export const POST_TYPES = ["moment", "video", "article", "product", "news"] as const;
export type PostType = (typeof POST_TYPES)[number];

const text = z.nullable(z.string());

export const feedPostSchema = z.object({
  id: z.string(),
  /** Null for what is no row of `posts`: a sample, or a product of the mall. */
  user_id: text,
  title: text,
  description: text,
  media_url: text,
  thumbnail_url: text,
  original_language: z.string(),
  view_count: z.number(),
  like_count: z.number(),
  comment_count: z.number(),
  created_at: z.string(),
  display_name: z.string(),
  avatar_url: text,
});

export type FeedPost = z.infer<typeof feedPostSchema>;

export const UNNAMED_AUTHOR = "用户";
export const DEFAULT_POST_LANGUAGE = "zh";

/** Stands before a product's id in the id of its feed entry. */
export const MALL_ENTRY_PREFIX = "mall:";

export const isStored = (post: FeedPost) => post.user_id !== null;

/** A sample or a mall entry in the shape of a post. */
export function unstoredPost(fields: Pick<FeedPost, "id"> & Partial<FeedPost>): FeedPost {
  return {
    user_id: null,
    title: null,
    description: null,
    media_url: null,
    thumbnail_url: null,
    original_language: DEFAULT_POST_LANGUAGE,
    view_count: 0,
    like_count: 0,
    comment_count: 0,
    created_at: minutesAgo(0),
    display_name: UNNAMED_AUTHOR,
    avatar_url: null,
    ...fields,
  };
}

export const minutesAgo = (minutes: number) => serverTime(serverNow() - minutes * 60_000);
