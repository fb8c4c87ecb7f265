import { supabase } from "@/core/backend/client";

/** Never fails: sharing goes on without the count. */
export async function incrementPostShare(postId: string): Promise<void> {
  await supabase.rpc("increment_post_share", { p_post_id: postId });
}
