import { WEB_APP_ORIGIN } from "@/core/settings";
import { type CreateTabKey, createTabPath } from "../create/createTabs";
import { type FeedPost, isStored, MALL_ENTRY_PREFIX } from "../feed/feedPost";
import { postMedia } from "../media/postMedia";

export interface SharePayload {
  /** Absent for what is no stored post, whose shares are not counted. */
  postId?: string;
  title: string;
  text: string;
  url: string;
  image?: string | null;
}

export const publicPostUrl = (postId: string) => `${WEB_APP_ORIGIN}/p/${postId}`;

/** A post leads to its public page, a mall entry to its product, and a sample to the tab that shows it. */
export function sharePayloadOf(post: FeedPost, tab: CreateTabKey, fallbackTitle: string): SharePayload {
  const content = {
    title: post.title || fallbackTitle,
    text: post.description ?? "",
    image: postMedia(post).picture,
  };
  if (isStored(post)) return { ...content, postId: post.id, url: publicPostUrl(post.id) };
  const isProduct = post.id.startsWith(MALL_ENTRY_PREFIX);
  const path = isProduct ? `/home/mall/${post.id.slice(MALL_ENTRY_PREFIX.length)}` : createTabPath(tab);
  return { ...content, url: WEB_APP_ORIGIN + path };
}

/** The address as the sharer's invitation, unless it names an inviter already. */
export function shareLink(address: string, zumiNumber: string | null): string {
  try {
    const url = new URL(address, WEB_APP_ORIGIN);
    if (zumiNumber && !url.searchParams.has("ref")) url.searchParams.set("ref", zumiNumber);
    return url.href;
  } catch {
    return address;
  }
}
