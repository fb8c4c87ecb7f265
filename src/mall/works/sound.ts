import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import type { InputOf } from "@/core/backend/serverFunctions";
import type { MallListingSource } from "../listing/api";

export async function mixSound(request: InputOf<"mux-av">): Promise<string> {
  const { muxedUrl, fallback, reason } = await unwrap(callApi("mux-av", request));
  if (fallback) throw new Error(reason);
  return muxedUrl;
}

/**
 * The clip with the music and the voice that its maker has chosen for it, which only its task notes. Null for whatever
 * is sold as it is.
 */
export async function mixedClip({ asset_type, cover_url, asset_data }: MallListingSource) {
  const taskId = asset_data?.task_id;
  if (asset_type !== "video" || !cover_url || typeof taskId !== "string") return null;
  const sound = await unwrap(
    supabase
      .from("chat_tasks")
      .select("music_url:draft_data->>music_url, voiceover_url:draft_data->>voiceover_url")
      .eq("id", taskId)
      // They were chosen for the latest version.
      .eq("draft_data->>result_url", cover_url)
      .maybeSingle(),
  );
  const music_url = sound?.music_url || null;
  const voiceover_url = sound?.voiceover_url || null;
  return music_url || voiceover_url ? mixSound({ video_url: cover_url, voiceover_url, music_url }) : null;
}
