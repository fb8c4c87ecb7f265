import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { defineDeed } from "@/core/deeds/defineDeed";
import { deleteRow } from "@/core/editing/deleteRow";
import { showCommentCount } from "../feed/api";

const COMMENTS_SHOWN = 100;

async function readComments(postId: string) {
  const [comments, post] = await Promise.all([
    unwrap(
      supabase
        .from("post_comments")
        .select("id, user_id, content, created_at, display_name, avatar_url")
        .eq("post_id", postId)
        .order("created_at", { ascending: false })
        .limit(COMMENTS_SHOWN),
    ),
    unwrap(supabase.from("posts").select("comment_count").eq("id", postId).maybeSingle()),
  ]);
  if (post) showCommentCount(postId, post.comment_count);
  return comments.map((comment) => ({ ...comment, display_name: comment.display_name || "User" }));
}

export const commentsQuery = (postId: string) =>
  queryOptions({ queryKey: ["posts", "comments", postId], queryFn: () => readComments(postId) });

export type PostComment = Awaited<ReturnType<typeof readComments>>[number];

export async function removeComment(postId: string, id: string): Promise<void> {
  await unwrap(deleteRow("post_comments", { id }));
  await reloadQueries(commentsQuery(postId).queryKey);
}

export const newComment = defineDeed("comment", (post_id: string) => ({
  subject: post_id,
  act: ({ userId: user_id, content }: { userId: string; content: string }, id) =>
    unwrap(supabase.from("post_comments").insert({ id, post_id, user_id, content })),
  follow: () => void reloadQueries(commentsQuery(post_id).queryKey),
}));
