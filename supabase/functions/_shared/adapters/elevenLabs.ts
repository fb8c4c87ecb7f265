/*
 * Turns one API key into three ports: speaking a text, recognising speech and cloning a voice.
 * JSON calls go through a shared helper, while recordings and voice samples travel as forms with
 * the key header alone. Replies other than audio are checked against a schema before a value is
 * taken from them, so a changed reply fails here and not in a caller.
 */
import { z } from "zod";
import type { SpeechPort } from "../ports/speech.ts";
import type { SpeechToTextPort } from "../ports/speechToText.ts";
import type { VoiceClonePort } from "../ports/voiceClone.ts";
import type { Settings } from "../settings.ts";
import { vendorFetch } from "./vendorFetch.ts";

const HOST = "https://api.elevenlabs.io";
const API = `${HOST}/v1`;
const RECOGNITION_MODEL = "scribe_v2";

/** Quick enough for a conversation. */
const QUICK_VOICE = "eleven_flash_v2_5";
/**
 * The word boundary lets a region follow: "pt-BR" matches by its "pt", while "sw" matches nothing
 * and gets the slower model. Codes must be in lower case.
 */
const QUICK_LANGUAGES =
  /^(ar|bg|cs|da|de|el|en|es|fi|fil|fr|hi|hr|hu|id|it|ja|ko|ms|nl|no|pl|pt|ro|ru|sk|sv|ta|tl|tr|uk|vi|zh)\b/;
/** Slower, and at home in twice as many languages. */
const LEARNED_VOICE = "eleven_v3";

const issuedToken = z.object({ token: z.string() });
const transcript = z.object({ text: z.string() });
const addedVoice = z.object({ voice_id: z.string() });
const foundVoices = z.object({ voices: z.array(addedVoice.extend({ name: z.string() })) });

export function elevenLabsAdapters({ ELEVENLABS_API_KEY }: Settings) {
  if (!ELEVENLABS_API_KEY) return null;

  // Without a body, JSON.stringify gives undefined, so the token request is sent with none.
  const post = (path: string, body?: object) =>
    vendorFetch("speech", `${API}${path}`, {
      method: "POST",
      headers: { "xi-api-key": ELEVENLABS_API_KEY, "content-type": "application/json" },
      body: JSON.stringify(body),
    });

  const speech: SpeechPort = {
    async speak({ text, voiceId, language = "en" }) {
      const model_id = QUICK_LANGUAGES.test(language) ? QUICK_VOICE : LEARNED_VOICE;
      const path = `/text-to-speech/${encodeURIComponent(voiceId)}/stream?output_format=mp3_44100_128`;
      const response = await post(path, { text, model_id });
      // The audio is handed on as a stream, without being gathered in memory first. A reply with
      // no body becomes an empty stream, so callers need no null check.
      return response.body ?? new Blob().stream();
    },
  };

  // No content type here: fetch must write it for a form itself, as it holds the boundary between
  // the fields.
  const headers = { "xi-api-key": ELEVENLABS_API_KEY };
  const speechToText: SpeechToTextPort = {
    async issueToken() {
      const response = await post("/single-use-token/realtime_scribe");
      return issuedToken.parse(await response.json());
    },
    async transcribe({ recording }) {
      const body = new FormData();
      body.set("model_id", RECOGNITION_MODEL);
      body.set("file", recording);
      // Else a noise is described in words.
      body.set("tag_audio_events", "false");
      const request = { method: "POST", headers, body };
      const response = await vendorFetch("speech recognition", `${API}/speech-to-text`, request);
      return transcript.parse(await response.json()).text;
    },
  };

  const voiceClone: VoiceClonePort = {
    async clone({ name, sample }) {
      const body = new FormData();
      body.set("name", name);
      body.set("files", sample);
      const response = await vendorFetch("voice cloning", `${API}/voices/add`, {
        method: "POST",
        headers,
        body,
      });
      return addedVoice.parse(await response.json()).voice_id;
    },
    async forget(name) {
      const search = `${HOST}/v2/voices?search=${encodeURIComponent(name)}`;
      const reply = await vendorFetch("voice cloning", search, { headers });
      // The service also finds what is only alike.
      const found = foundVoices.parse(await reply.json()).voices.filter((voice) => voice.name === name);
      // Several voices may bear the same name, and each one found is deleted, one after another.
      // When none is found, nothing happens.
      for (const { voice_id } of found) {
        await vendorFetch("voice cloning", `${API}/voices/${voice_id}`, { method: "DELETE", headers });
      }
    },
  };

  return { speech, speechToText, voiceClone };
}
