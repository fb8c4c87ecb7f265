/*
 * Requests for the cloned voice. Table reads and the deletion go to Supabase through `unwrap`,
 * while samples and previews go to server functions, and whoever uploads a sample has to look at
 * the `error` of the outcome.
 */
import { queryOptions } from "@tanstack/react-query";
import { fetchFunction } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { readOnlyWhenAsked } from "@/core/backend/queryClient";

async function readClonedAt(userId: string) {
  const account = await unwrap(
    supabase.from("users").select("voice_cloned_at").eq("user_id", userId).maybeSingle(),
  );
  // `maybeSingle` yields null where no row matches, so a missing row and a voice that was never
  // cloned give the same answer.
  return account?.voice_cloned_at ?? null;
}

/** The voice itself is in the profile, which is therefore read again first. */
export const clonedAtQuery = (userId: string | null, refreshProfile: () => Promise<void>) =>
  queryOptions({
    queryKey: ["voice_clone_status", userId],
    async queryFn() {
      if (!userId) return null;
      await refreshProfile();
      return readClonedAt(userId);
    },
    ...readOnlyWhenAsked,
  });

export function uploadVoiceSample(recording: Blob) {
  const body = new FormData();
  // The file name stays the same whatever the blob holds; the blob's own type travels with the
  // part.
  body.set("audio", recording, "voice-sample.webm");
  return fetchFunction("voice-clone-upload", { body });
}

export const forgetVoice = () => unwrap(supabase.rpc("forget_my_voice"));

/** The text as MP3 in the user's own cloned voice. */
export function requestVoicePreview(text: string, voiceId: string, lang: "zh" | "en") {
  return fetchFunction("voice-clone-preview", { body: { text, voice_id: voiceId, lang } });
}
