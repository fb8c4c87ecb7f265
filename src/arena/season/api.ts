import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { parseSeason } from "./season";

export const activeSeasonQuery = queryOptions({
  queryKey: ["arena_config", "active"],
  async queryFn() {
    const row = await unwrap(supabase.from("arena_config").select().eq("is_active", true).maybeSingle());
    return row && parseSeason(row);
  },
  staleTime: 60_000,
  gcTime: 300_000,
});

export const reloadSeason = () => reloadQueries(["arena_config"]);

/** The key below which stands every read that a vote, a spin or an administrator's edit can change. */
export const ARENA_KEY = "arena";

export const reloadArena = () => reloadQueries([ARENA_KEY]);
