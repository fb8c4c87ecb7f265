import { queryOptions } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

/** Whether the signed-in user has blocked the member. */
export const blockedQuery = (memberId: string) =>
  queryOptions({
    queryKey: ["circle-member-blocked", memberId],
    async queryFn() {
      // The row rule shows only the reader's own blocks.
      const blocks = supabase.from("user_blocks").select("id").eq("blocked_user_id", memberId);
      return (await unwrap(blocks.maybeSingle())) !== null;
    },
    gcTime: 0,
  });

export const setBlocked = (targetUserId: string, blocked: boolean) =>
  unwrap(callApi("user-block-toggle", { targetUserId, action: blocked ? "block" : "unblock" }));
