import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { withWebAddresses } from "../media/postMedia";

async function fetchPost(id: string) {
  const post = await unwrap(
    supabase
      .from("posts")
      .select("id, title, description, media_url, thumbnail_url, view_count, like_count, share_count")
      .eq("id", id)
      .maybeSingle(),
  );
  return post && withWebAddresses(post);
}

export type PublicPost = NonNullable<Awaited<ReturnType<typeof fetchPost>>>;

export const publicPostQuery = (id: string) =>
  queryOptions({
    queryKey: ["posts", "public", id],
    queryFn: () => (z.guid().safeParse(id).success ? fetchPost(id) : null),
    gcTime: 0,
  });
