import { callApi } from "@/core/backend/callApi";
import { serviceUrl, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import type { InputOf } from "@/core/backend/serverFunctions";
import { BGM_BUCKET } from "../../../supabase/functions/_shared/catalogues/musicTracks";
import { titleOf, type VideoDraft } from "./videoDraft";

const HISTORY_ROWS = 10;

export const bgmTrackUrl = (key: string) => `${serviceUrl("storage")}/object/public/${BGM_BUCKET}/${key}.mp3`;

type PromptRequest = InputOf<"enhance-video-prompt">;

/** Only what the two have said: a mail notice or a card must not reach a video that may be published. */
async function recentHistory(chatId: string): Promise<PromptRequest["recent_history"]> {
  const { data } = await supabase
    .from("chat_messages")
    .select("content_type, content")
    .eq("conversation_id", chatId)
    .in("content_type", ["text", "ai"])
    .is("deleted_at", null)
    .order("created_at", { ascending: false })
    .limit(HISTORY_ROWS);
  return (data ?? [])
    .toReversed()
    .flatMap(({ content_type, content }) =>
      content ? { role: content_type === "ai" ? "assistant" : "user", content } : [],
    );
}

/** Null when the enhancer fails, which does not stop a generation. */
export async function enhancePrompt(chatId: string, draft: VideoDraft, language: string) {
  const { subject, scene, creative_brief, purpose, user_materials, scene_keywords, style_keywords } = draft;
  const { music_type, voiceover_needed, quality_priority } = draft;
  const subjects = draft.subjects.length > 0 ? draft.subjects : [subject].filter(Boolean);
  const draft_data = {
    topic: titleOf(draft),
    subject,
    subjects,
    scene,
    creative_brief,
    purpose,
    user_materials,
    scene_keywords,
    style_keywords,
    music_type,
    voiceover_needed,
    language,
    quality_priority,
  };
  const request = { draft_data, recent_history: await recentHistory(chatId) };
  return (await callApi("enhance-video-prompt", request)).data;
}

/** Without a script the server writes one. */
export const requestVoiceover = (request: InputOf<"video-voiceover-generate">) =>
  unwrap(callApi("video-voiceover-generate", request));
