import { callApi } from "@/core/backend/callApi";
import { serviceUrl } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import type { InputOf } from "@/core/backend/serverFunctions";
import { BGM_BUCKET, MUSIC_IN_WORDS } from "../../../supabase/functions/_shared/catalogues/musicTracks";
import type { TaskDraft } from "../tasks/chatTask";

export const bgmTrackUrl = (key: string) => `${serviceUrl("storage")}/object/public/${BGM_BUCKET}/${key}.mp3`;

/** The track that a text has asked for, as if it had been chosen in the review. */
export function musicAskedFor({ music_type }: TaskDraft): TaskDraft {
  const asked = Object.entries(MUSIC_IN_WORDS).find(([words]) => words === music_type);
  return asked ? { music_url: asked[1] && bgmTrackUrl(asked[1]) } : {};
}

/** Without a script the server writes one. */
export const requestVoiceover = (request: InputOf<"video-voiceover-generate">) =>
  unwrap(callApi("video-voiceover-generate", request));
