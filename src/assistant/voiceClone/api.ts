import * as z from "zod/mini";
import { fetchFunction } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";

const uploadReply = z.object({ success: z.optional(z.boolean()), error: z.optional(z.string()) });

export async function readClonedAt(userId: string) {
  const { data } = await supabase.from("users").select("voice_cloned_at").eq("user_id", userId).maybeSingle();
  return data?.voice_cloned_at ?? null;
}

/** A failure carries `error` where the server said something that the user can act on. */
export async function uploadVoiceSample(recording: Blob): Promise<z.infer<typeof uploadReply>> {
  const body = new FormData();
  body.set("audio", recording, "voice-sample.webm");
  const { data, error, status } = await fetchFunction("voice-clone-upload", { body });
  if (error) return status && error.code !== "INTERNAL_ERROR" ? { error: error.message } : {};
  return uploadReply.safeParse(await data.json().catch(() => null)).data ?? {};
}

/** The text as MP3 in the user's own cloned voice. */
export function requestVoicePreview(text: string, voiceId: string, lang: "zh" | "en") {
  return fetchFunction("voice-clone-preview", { body: { text, voice_id: voiceId, lang } });
}
