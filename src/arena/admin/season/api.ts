import { queryOptions } from "@tanstack/react-query";
import { type NewRow, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows } from "@/core/backend/rows";
import { parseSeason } from "../../season/season";

/** The newest season, active or not. */
async function loadArenaConfig() {
  const row = await unwrap(
    supabase.from("arena_config").select().order("created_at", { ascending: false }).limit(1).maybeSingle(),
  );
  return { season: row && parseSeason(row) };
}

/** Read once for each opening of the console. */
export const editedSeasonQuery = queryOptions({
  queryKey: ["arena_config", "edited"],
  queryFn: loadArenaConfig,
  staleTime: Number.POSITIVE_INFINITY,
  gcTime: 0,
});

/** Without an id it opens a season. Gives the season's id. */
export async function saveArenaConfig(id: string | undefined, record: NewRow<"arena_config">) {
  const seasons = supabase.from("arena_config");
  const write = id ? seasons.update(record).eq("id", id) : seasons.insert(record);
  const [saved] = await changeRows(write.select("id"));
  return saved.id;
}
