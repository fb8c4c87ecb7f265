import { type NewRow, type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows } from "@/core/backend/rows";
import { unguessableName, uploadPublicFile } from "@/core/backend/storage";
import { projectQuery } from "../projects/api";

export const POLL_MS = 3000;

export type Deck = Row<"ppt_projects"> & { slides: Row<"ppt_slides">[] };

export function readDeck(id: string): Promise<Deck> {
  return unwrap(
    supabase
      .from("ppt_projects")
      .select("*, slides:ppt_slides(*)")
      .eq("id", id)
      .order("slide_index", { referencedTable: "slides" })
      .single(),
  );
}

/** The decks that wait in a chat for a device to draw them, the oldest first. */
export const listHandedOver = (chatId: string) =>
  unwrap(
    supabase
      .from("ppt_projects")
      .select("id, task:chat_tasks!inner(chat_id, status)")
      .eq("status", "assembling")
      .eq("task.chat_id", chatId)
      .neq("task.status", "cancelled")
      .order("created_at"),
  );

/** At "assembling" the server has handed the deck over to the device. */
export const deckQuery = (id: string | null) =>
  projectQuery({
    id,
    read: readDeck,
    orchestrator: "ppt-orchestrator",
    madeIn: ["planning", "generating"],
    pollMs: POLL_MS,
  });

export async function insertDeck(project: NewRow<"ppt_projects">) {
  return (await unwrap(supabase.from("ppt_projects").insert(project).select("id").single())).id;
}

type Outcome = Pick<Deck, "status"> &
  Partial<Pick<Deck, "progress_percent" | "final_pptx_url" | "error_message" | "metadata" | "completed_at">>;

export const updateDeck = (id: string, outcome: Outcome) =>
  changeRows(supabase.from("ppt_projects").update(outcome).eq("id", id).select("id"));

export const deckFileName = (topic: string) =>
  `${[...(topic || "presentation")]
    .slice(0, 40)
    .join("")
    .replace(/[\\/:*?"<>|]/g, "_")}.pptx`;

/** Each build is a file of its own. Whoever opens the address saves it under the deck's name. */
export async function storeDeckFile({ user_id, topic }: Deck, deck: Blob) {
  const name = deckFileName(topic);
  const path = `${user_id}/ppt-projects/${unguessableName()}.pptx`;
  const file = new File([deck], name, { type: deck.type });
  const address = await unwrap(uploadPublicFile("published-media", path, file));
  return `${address}?download=${encodeURIComponent(name)}`;
}
