// Each feed's last-known list. Posts are public, so all accounts on a device share it.

import * as z from "zod/mini";
import { readLocalCache, writeLocalCache } from "@/core/cache/localCache";
import { type FeedPost, feedPostSchema, POST_TYPES, type PostType } from "./feedPost";

/** Undefined for an empty list too: only a fresh read may say that there are no posts. */
export function readCachedFeed(type: PostType): FeedPost[] | undefined {
  const posts = readLocalCache(`feed:${type}`, null, z.array(feedPostSchema));
  return posts?.length ? posts : undefined;
}

export function writeCachedFeed(type: PostType, posts: FeedPost[]): void {
  writeLocalCache(`feed:${type}`, null, posts);
}

export function forgetCachedPost(postId: string): void {
  for (const type of POST_TYPES) {
    const posts = readCachedFeed(type) ?? [];
    const others = posts.filter(({ id }) => id !== postId);
    if (others.length < posts.length) writeCachedFeed(type, others);
  }
}
