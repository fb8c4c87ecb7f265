import * as z from "zod/mini";
import { fetchFunction } from "@/core/backend/callApi";
import { refusal, unwrap } from "@/core/backend/outcome";
import type { InputOf } from "@/core/backend/serverFunctions";
import { defineDeed } from "@/core/deeds/defineDeed";
import type { PlatformId } from "@/posts/outside/platforms";

const outcomeSchema = z.object({
  postIds: z.array(z.object({ platform: z.string(), postId: z.string() })),
  failed: z.array(z.object({ platform: z.string(), error: z.string() })),
});

interface OutsidePost {
  /** In our own storage. A second try may have stored it anew. */
  media: string;
  caption: string;
  platforms: PlatformId[];
  /** What the app's own post says of a video that My AI has made. */
  record?: InputOf<"ayrshare-publish">["record"];
}

/** Throws when no platform took it. */
async function postToPlatforms({ media, ...post }: OutsidePost, idempotency_key: string) {
  const body = { ...post, videoUrl: media, idempotency_key };
  const response = await unwrap(fetchFunction("ayrshare-publish", { body }));
  const reply = z.union([outcomeSchema, z.object({ error: z.string() })]).parse(await response.json());
  if ("error" in reply) throw refusal(reply.error);
  return reply;
}

/** `address` is the video's or the picture's, as the user sees it. */
export const outsidePost = defineDeed("outside-post", (address: string) => ({
  subject: address,
  act: postToPlatforms,
  terms: ({ caption, platforms }) => [caption, platforms],
}));
