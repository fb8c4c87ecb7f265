/*
 * Asks the server for recognition tokens and for speech. The two JSON replies are checked against
 * schemas that refuse an empty token or empty audio.
 */
import * as z from "zod/mini";
import { callApi, fetchFunction } from "../backend/callApi";
import type { InputOf } from "../backend/serverFunctions";

const sessionTicket = z.object({ token: z.string().check(z.minLength(1)), base_uri: z.optional(z.string()) });
const spokenText = z.object({ audio_base64: z.string().check(z.minLength(1)) });

/** A token for one recognition session. `base_uri` names the service when it is not the vendor's own. */
export function requestRecognitionToken() {
  return callApi("elevenlabs-scribe-token", {}, { schema: sessionTicket });
}

export function requestSpeech(speech: InputOf<"tts-elevenlabs">, signal: AbortSignal) {
  return callApi("tts-elevenlabs", speech, { schema: spokenText, signal });
}

/**
 * Calls the same function as requestSpeech, but asks for MP3 and passes no schema, so playback
 * need not wait for the whole.
 */
export function requestSpeechStream(speech: InputOf<"tts-elevenlabs">, signal: AbortSignal) {
  return fetchFunction("tts-elevenlabs", {
    body: speech,
    headers: { Accept: "audio/mpeg" },
    signal,
  });
}
