import { queryOptions } from "@tanstack/react-query";
import { callApi } from "../backend/callApi";
import { supabase } from "../backend/client";
import { unwrap } from "../backend/outcome";

/** In a meeting, where strangers meet, nobody learns another's id: a place in the room stands for them. */
export type BlockTarget = { targetUserId: string } | { seat: { key: string; uid: number } };

async function readBlocked(target: BlockTarget) {
  if ("seat" in target) return false;
  // The row rule shows only the reader's own blocks.
  const blocks = supabase.from("user_blocks").select("id").eq("blocked_user_id", target.targetUserId);
  return (await unwrap(blocks.maybeSingle())) !== null;
}

/** Whether the signed-in user has blocked them; of a place in a meeting, whether it was done on this page. */
export const blockedQuery = (target: BlockTarget) =>
  queryOptions({
    queryKey: ["blocked", target],
    queryFn: () => readBlocked(target),
    ...("seat" in target ? { staleTime: Number.POSITIVE_INFINITY } : { gcTime: 0 }),
  });

export const setBlocked = (target: BlockTarget, blocked: boolean) =>
  unwrap(callApi("user-block-toggle", { ...target, action: blocked ? "block" : "unblock" }));
