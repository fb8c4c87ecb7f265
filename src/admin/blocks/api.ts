/*
 * Reads the people a user has blocked, newest first, and joins each block with that person's
 * profile. blocksQuery wraps this for the page, which also edits the cache under its key.
 */
import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { readAllRows } from "@/core/backend/rows";
import { readPeople } from "@/core/identity/people";

async function readBlocks(userId: string) {
  const blocks = await readAllRows(() =>
    supabase
      .from("user_blocks")
      .select("blocked_user_id, created_at")
      .eq("blocker_user_id", userId)
      .order("created_at", { ascending: false })
      .order("id"),
  );
  // All profiles are asked for in one call, not one per row.
  const people = await readPeople(blocks.map((block) => block.blocked_user_id));
  // Someone without a profile still gets a row: spreading undefined adds no fields, so the id and
  // the date remain.
  return blocks.map((block) => ({ ...block, ...people.get(block.blocked_user_id) }));
}

export type Block = Awaited<ReturnType<typeof readBlocks>>[number];

/**
 * The user id in the key keeps accounts apart. With gcTime 0 the list is dropped once nothing
 * shows it, so the next visit reads it afresh.
 */
export const blocksQuery = (userId: string) =>
  queryOptions({ queryKey: ["blocked-users", userId], queryFn: () => readBlocks(userId), gcTime: 0 });
