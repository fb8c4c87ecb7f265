import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import type { InputOf } from "@/core/backend/serverFunctions";
import { optionalText } from "@/platform/text/optionalText";
import type { MallListingSource } from "../listing/api";

export async function mixSound(request: InputOf<"mux-av">): Promise<string> {
  const { muxedUrl, fallback, reason } = await unwrap(callApi("mux-av", request));
  if (fallback) throw new Error(reason);
  return muxedUrl;
}

const sound = { music_url: optionalText, voiceover_url: optionalText };
const draftSchema = z.catch(
  z.object({
    ...sound,
    result_url: optionalText,
    status_phase: optionalText,
    earlier_sounds: z.catch(z.record(z.string(), z.object(sound)), {}),
  }),
  { earlier_sounds: {} },
);

/** The music and the voice that the maker of a clip has chosen for it, as the draft of its task notes them. */
export function soundOf(draft: unknown, clip: string) {
  const { earlier_sounds, status_phase, ...latest } = draftSchema.parse(draft);
  // What is said while the next version is planned is for that one.
  const isLatest = latest.result_url === clip && status_phase !== "planning";
  const earlier = isLatest ? undefined : earlier_sounds[clip];
  // A clip that arrived just as it was called off is noted nowhere.
  return earlier ?? latest;
}

/** The clip with its sound. Null for whatever is sold as it is. */
export async function mixedClip({ asset_type, cover_url, asset_data }: MallListingSource) {
  const taskId = asset_data?.task_id;
  if (asset_type !== "video" || !cover_url || typeof taskId !== "string") return null;
  const task = await unwrap(supabase.from("chat_tasks").select("draft_data").eq("id", taskId).maybeSingle());
  const chosen = soundOf(task?.draft_data, cover_url);
  const music_url = chosen.music_url || null;
  const voiceover_url = chosen.voiceover_url || null;
  return music_url || voiceover_url ? mixSound({ video_url: cover_url, voiceover_url, music_url }) : null;
}
