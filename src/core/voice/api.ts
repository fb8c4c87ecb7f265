import * as z from "zod/mini";
import { callApi, fetchFunction } from "../backend/callApi";

const sessionTicket = z.object({ token: z.string().check(z.minLength(1)), base_uri: z.optional(z.string()) });
const spokenText = z.object({ audio_base64: z.string().check(z.minLength(1)) });

/** A token for one recognition session. `base_uri` names the service when it is not the vendor's own. */
export function requestRecognitionToken() {
  return callApi("elevenlabs-scribe-token", {}, { schema: sessionTicket });
}

export function requestSpeech(text: string, voiceId: string, signal: AbortSignal) {
  return callApi("tts-elevenlabs", { text, voice_id: voiceId }, { schema: spokenText, signal });
}

export function requestSpeechStream(text: string, voiceId: string, signal: AbortSignal) {
  return fetchFunction("tts-elevenlabs", {
    body: { text, voice_id: voiceId },
    headers: { Accept: "audio/mpeg" },
    signal,
  });
}
