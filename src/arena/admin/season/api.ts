import { queryOptions } from "@tanstack/react-query";
import { type NewRow, type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";
import type { Edits } from "@/core/editing/draft";
import { saveEdits } from "@/core/editing/saveEdits";
import { parseSeason } from "../../season/season";
import { configFormOf } from "./configForm";

/** The newest season, active or not, with nothing in it before the first is saved. */
async function loadArenaConfig() {
  const row = await unwrap(
    supabase.from("arena_config").select().order("created_at", { ascending: false }).limit(1).maybeSingle(),
  );
  const stored: StoredSeason = row ?? {};
  return { stored, form: configFormOf(row && parseSeason(row)) };
}

export type StoredSeason = Partial<Row<"arena_config">>;
export type EditedSeason = Awaited<ReturnType<typeof loadArenaConfig>>;

/** Read when the console opens and after each save, but not under the hands of who types. */
export const editedSeasonQuery = queryOptions({
  queryKey: ["arena_config", "edited"],
  queryFn: loadArenaConfig,
  staleTime: Number.POSITIVE_INFINITY,
  gcTime: 0,
});

const newSeason = defineDeed("arena-season", () => ({
  act: (season: NewRow<"arena_config">, id) =>
    unwrap(supabase.from("arena_config").insert({ ...season, id })),
}));

export const openSeason = (season: NewRow<"arena_config">) => performDeed(newSeason(), season);

export const saveArenaConfig = (id: string, edits: Edits<StoredSeason>) =>
  saveEdits("arena_config", { id }, edits);
