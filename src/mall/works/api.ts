import { supabase } from "@/core/backend/client";
import { readAllRows } from "@/core/backend/rows";
import { clipTitle } from "@/core/chat/conventions";
import type { MallListingSource } from "../listing/api";

interface Work {
  id: string;
  created_at: string;
  source: MallListingSource;
}

const readStored = (userId: string) =>
  readAllRows(() =>
    supabase
      .from("my_ai_generated_assets")
      .select(
        "id, asset_type, title, cover_url, project_id:asset_data->>project_id, monetize_eligible, created_at",
      )
      .eq("user_id", userId)
      .order("created_at", { ascending: false })
      .order("id"),
  );

/** How My AI marks each kind of clip and picture that it leaves in its user's chat, and what the mall calls it. */
const KINDS: Record<string, string> = {
  image_task: "image",
  video_task: "video",
  microfilm_task: "micro_film",
};

async function readMadeInChat(userId: string): Promise<Work[]> {
  const messages = await readAllRows(() =>
    supabase
      .from("chat_messages")
      .select("id, content, media_url, made_by:metadata->>source, task_id:metadata->>task_id, created_at")
      .eq("sender_id", userId)
      .in("content_type", ["image", "video"])
      .in("metadata->>source", Object.keys(KINDS))
      .order("created_at", { ascending: false })
      .order("id"),
  );
  return messages.map(({ id, created_at, content, media_url, made_by, task_id }) => ({
    id,
    created_at,
    source: {
      source_message_id: id,
      asset_type: KINDS[made_by] ?? "image",
      cover_url: media_url,
      // A picture's line has no words.
      default_title: made_by === "image_task" ? undefined : clipTitle(content ?? ""),
      asset_data: { generated_at: created_at, source: made_by, task_id },
    },
  }));
}

/** A deck is shown by its first slide, which may have no picture, and its buyer gets the file. */
async function readDecks(userId: string): Promise<Work[]> {
  const decks = await readAllRows(() =>
    supabase
      .from("ppt_projects")
      .select("id, topic, final_pptx_url, created_at, slides:ppt_slides(image_url)")
      .eq("user_id", userId)
      .eq("status", "done")
      .eq("slides.slide_index", 1)
      .order("created_at", { ascending: false })
      .order("id"),
  );
  return decks.map(({ id, created_at, topic, final_pptx_url, slides }) => ({
    id,
    created_at,
    source: {
      asset_type: "ppt",
      cover_url: slides[0]?.image_url ?? null,
      default_title: topic,
      asset_data: { project_id: id, file_url: final_pptx_url },
    },
  }));
}

/** All that the user may offer: what was listed or uploaded, and what My AI made and has no row of its own yet. */
export async function listWorks(userId: string): Promise<Work[]> {
  const [stored, ...made] = await Promise.all([
    readStored(userId),
    readMadeInChat(userId),
    readDecks(userId),
  ]);
  const offered = stored
    .filter(({ monetize_eligible }) => monetize_eligible)
    .map(({ id, created_at, asset_type, cover_url, title }) => ({
      id,
      created_at,
      source: { asset_id: id, asset_type, cover_url, default_title: title ?? undefined },
    }));
  // Of a picture that was also sent to somebody, the oldest line stands.
  const unlisted = new Map(made.flat().map((work) => [work.source.cover_url ?? work.id, work]));
  for (const key of stored.flatMap((work) => [work.cover_url ?? "", work.project_id])) unlisted.delete(key);
  return [...offered, ...unlisted.values()].sort(
    (a, b) => Date.parse(b.created_at) - Date.parse(a.created_at),
  );
}
