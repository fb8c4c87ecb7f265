import { fetchFunction } from "@/core/backend/callApi";
import { decodeBase64 } from "@/platform/text/base64";
import { deviceClock } from "./deviceClock";
import type { Direction } from "./directions";

export type VoiceMode = "translate" | "voice_chat" | "smart_call" | "contestant";

/** Who answers, and in which voice. */
export interface VoicePartner {
  mode: VoiceMode;
  voiceId?: string;
  contestantName?: string;
  contestantPersonality?: string;
  contestantCountry?: string;
}

/** Sent in place of an utterance, it asks for a greeting that fits the caller's time of day. */
export function greetingLine(lang: string, now = new Date()) {
  return `TIME_GREETING|hour=${now.getHours()}|month=${now.getMonth() + 1}|day=${now.getDate()}|dayOfWeek=${now.getDay()}|lang=${lang}`;
}

function decodeHeader(header: string | null) {
  try {
    return new TextDecoder().decode(decodeBase64(header ?? ""));
  } catch {
    return "";
  }
}

/** The reply's text and its MP3, which may be empty. Null when the turn failed. */
export async function requestSpokenReply(
  message: string,
  { source, target }: Direction,
  partner: VoicePartner,
) {
  const { data: reply } = await fetchFunction("call-translate", {
    headers: { Accept: "audio/mpeg" },
    body: {
      ...partner,
      message,
      sourceLang: source.code,
      targetLang: target.code,
      ...deviceClock(),
    },
  });
  const audio = await reply?.blob().catch(() => null);
  return reply && audio ? { text: decodeHeader(reply.headers.get("x-translation")), audio } : null;
}
