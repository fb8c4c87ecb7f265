import { queryOptions, skipToken } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { type NewRow, type Row, supabase } from "@/core/backend/client";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { changeRows } from "@/core/backend/rows";
import { storage } from "@/core/backend/storage";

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

/** A project that the server did not take up is failed, so that the user can start again. */
async function startDeck(id: string) {
  const { error } = await callApi("ppt-orchestrator", { project_id: id, action: "start" });
  if (!error) return;
  const failure = { status: "failed", error_message: explainFailure(error) };
  await supabase.from("ppt_projects").update(failure).eq("id", id).eq("status", "planning");
}

/** Whoever finds a deck that nobody has started has it made. The server does so once. */
async function followDeck(id: string) {
  const deck = await readDeck(id);
  if (deck.status === "planning" && !deck.started_at) await startDeck(id);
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
export async function storeDeckFile({ user_id, id }: Deck, file: Blob) {
  const bucket = storage.from("published-media");
  const path = `${user_id}/ppt-projects/${id}.pptx`;
  await unwrap(bucket.upload(path, file, { upsert: true, cacheControl: "31536000" }));
  return `${bucket.getPublicUrl(path).data.publicUrl}?v=${Date.now()}`;
}
