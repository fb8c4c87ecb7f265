import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { readAllRows } from "@/core/backend/rows";

async function readBlocks(userId: string) {
  const blocks = await readAllRows(() =>
    supabase
      .from("user_blocks")
      .select(
        "blocked_user_id, created_at, users!blocked_user_id(zumi_number, user_profiles(display_name, avatar_url))",
      )
      .eq("blocker_user_id", userId)
      .order("created_at", { ascending: false })
      .order("id"),
  );
  return blocks.map(({ users: { zumi_number, user_profiles }, ...block }) => ({
    ...block,
    ...user_profiles,
    zumi_number,
  }));
}

export type Block = Awaited<ReturnType<typeof readBlocks>>[number];

export const blocksQuery = (userId: string) =>
  queryOptions({ queryKey: ["blocked-users", userId], queryFn: () => readBlocks(userId), gcTime: 0 });
