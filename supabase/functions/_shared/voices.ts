import type { Sql } from "postgres";
import { toBase64 } from "./encoding.ts";
import { Refusal } from "./Refusal.ts";

/** The stock voice of My AI. */
export const ASSISTANT_VOICE_ID = "EXAVITQu4vr4xnSDxMaL";

/**
 * Voice ids are readable by every user, so each function that takes one from its caller asks this first.
 * Somebody else's voice passes only with a `text` that its owner has lent it to.
 */
export async function requireVoice(sql: Sql, userId: string, voiceId: string, text: string | null = null) {
  const [row] = await sql<
    { allowed: boolean }[]
  >`select private.may_use_voice(${userId}, ${voiceId}, ${text}) as allowed`;
  if (!row?.allowed) throw new Refusal("FORBIDDEN", "This voice is not yours to use.");
}

/** Speech as it travels inside a JSON reply. */
export async function audioAsBase64(audio: ReadableStream<Uint8Array>): Promise<string> {
  return toBase64(new Uint8Array(await new Response(audio).arrayBuffer()));
}
