import { supabase } from "@/core/backend/client";
import { VARIANT_LOOKS } from "../screen/looks";
import type { CallRow, CallVariant } from "../signalling/callRow";

export type OverrideColumn = "caller_lang_override" | "callee_lang_override";

export interface Speaker {
  /** Empty when the profile names none. */
  language: string;
  gender: string;
  voiceId: string | null;
}

/** Both sides of a call. Before the answer, nobody is told how the peer speaks. */
export async function readSpeakers(callId: string, userId: string) {
  const { data } = await supabase.rpc("call_speakers", { p_call_id: callId });
  const speakerOf = (isOwn: boolean): Speaker | undefined => {
    const found = data?.find((speaker) => (speaker.user_id === userId) === isOwn);
    return found && { language: found.language ?? "", gender: found.gender ?? "", voiceId: found.voice_id };
  };
  return { own: speakerOf(true), peer: speakerOf(false) };
}

export async function saveOverride(callId: string, column: OverrideColumn, code: string | null) {
  const change =
    column === "caller_lang_override" ? { caller_lang_override: code } : { callee_lang_override: code };
  const { error } = await supabase.from("active_calls").update(change).eq("id", callId);
  if (error) console.warn("[calls/translation] the language was not stored:", error.message);
}

/** The user's one thread for all translated calls with the peer. Null when it cannot be had. */
export async function openTranslationThread(
  userId: string,
  peerId: string,
  call: CallRow,
  variant: CallVariant,
) {
  // Not by its title: either of them may have another number by now.
  const thread = { user_id: userId, type: "ai_call", peer_id: peerId };
  const threads = supabase.from("conversations").select("id").match(thread);
  const found = await threads.order("last_message_at", { ascending: false }).limit(1).maybeSingle();
  if (found.data || found.error) return found.data?.id ?? null;

  const title = `call_${[call.caller_zumi_number, call.callee_zumi_number].sort().join("_")}`;
  const { data } = await supabase
    .from("conversations")
    .insert({ ...thread, title, color: VARIANT_LOOKS[variant].colour })
    .select("id")
    .single();
  return data?.id ?? null;
}

export function logPhrase(threadId: string, userId: string, original: string, translated: string) {
  return supabase.from("conversation_messages").insert({
    conversation_id: threadId,
    user_id: userId,
    role: "user",
    content: `${original}\n→ ${translated}`,
  });
}
