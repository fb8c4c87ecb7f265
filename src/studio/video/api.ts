import { callApi } from "@/core/backend/callApi";
import { serviceUrl } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import type { InputOf } from "@/core/backend/serverFunctions";
import { BGM_BUCKET } from "../../../supabase/functions/_shared/catalogues/musicTracks";

export const bgmTrackUrl = (key: string) => `${serviceUrl("storage")}/object/public/${BGM_BUCKET}/${key}.mp3`;

/** Without a script the server writes one. */
export const requestVoiceover = (request: InputOf<"video-voiceover-generate">) =>
  unwrap(callApi("video-voiceover-generate", request));
