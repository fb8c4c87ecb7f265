import { queryOptions, skipToken } from "@tanstack/react-query";
import { type NewRow, type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows } from "@/core/backend/rows";
import { uploadPublicFile } from "@/core/backend/storage";
import { hurryProject } from "../tasks/api";

const POLL_MS = 3000;

export type Deck = Row<"ppt_projects"> & { slides: Row<"ppt_slides">[] };

export const isFinished = (deck?: { status: string } | null) =>
  deck?.status === "done" || deck?.status === "failed";

function readDeck(id: string): Promise<Deck> {
  return unwrap(
    supabase
      .from("ppt_projects")
      .select("*, slides:ppt_slides(*)")
      .eq("id", id)
      .order("slide_index", { referencedTable: "slides" })
      .single(),
  );
}

/** Each read of a deck that the server has yet to hand over also hurries it on. */
async function followDeck(id: string) {
  const deck = await readDeck(id);
  if (["planning", "generating"].includes(deck.status)) void hurryProject("ppt-orchestrator", id);
  return deck;
}

export const deckQuery = (id: string | null) =>
  queryOptions({
    queryKey: ["deck", id],
    queryFn: id ? () => followDeck(id) : skipToken,
    refetchInterval: ({ state }) => !isFinished(state.data) && POLL_MS,
    refetchIntervalInBackground: true,
  });

export async function insertDeck(project: NewRow<"ppt_projects">) {
  return (await unwrap(supabase.from("ppt_projects").insert(project).select("id").single())).id;
}

type Outcome = Pick<Deck, "status"> &
  Partial<Pick<Deck, "progress_percent" | "final_pptx_url" | "error_message" | "metadata" | "completed_at">>;

export const updateDeck = (id: string, outcome: Outcome) =>
  changeRows(supabase.from("ppt_projects").update(outcome).eq("id", id).select("id"));

/** The file is overwritten and cached for a year, so its address differs from build to build. */
export async function storeDeckFile({ user_id, id }: Deck, deck: Blob) {
  const file = new File([deck], `${id}.pptx`, { type: deck.type });
  const path = `${user_id}/ppt-projects/${file.name}`;
  const options = { upsert: true, cacheSeconds: 31_536_000 };
  return `${await unwrap(uploadPublicFile("published-media", path, file, options))}?v=${Date.now()}`;
}
