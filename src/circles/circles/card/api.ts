import { queryOptions } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

export const memberStandingQuery = (memberId: string) =>
  queryOptions({
    queryKey: ["circle-member", memberId],
    async queryFn() {
      const [member, block] = await Promise.all([
        unwrap(
          supabase
            .from("circle_members")
            .select("kyc_level")
            .eq("referred_id", memberId)
            .limit(1)
            .maybeSingle(),
        ),
        // The row rule shows only the reader's own blocks.
        unwrap(supabase.from("user_blocks").select("id").eq("blocked_user_id", memberId).maybeSingle()),
      ]);
      return { kycLevel: member?.kyc_level ?? 0, blocked: block !== null };
    },
    gcTime: 0,
  });

export const setBlocked = (targetUserId: string, blocked: boolean) =>
  unwrap(callApi("user-block-toggle", { targetUserId, action: blocked ? "block" : "unblock" }));
