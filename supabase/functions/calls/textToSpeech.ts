import { z } from "zod";
import { userFunction } from "../_shared/serverFunction.ts";
import { ASSISTANT_VOICE_ID, audioAsBase64, requireVoice } from "../_shared/voices.ts";
import { languageCode } from "../core/translate.ts";

const MP3 = "audio/mpeg";

export const textToSpeech = userFunction({
  name: "tts-elevenlabs",
  input: z.object({
    text: z.string().trim().min(1).max(5000),
    voice_id: z.string().max(100).default(ASSISTANT_VOICE_ID),
    /** The text's, where the caller knows it. */
    language: languageCode.optional(),
  }),
  rateLimit: { calls: 120, seconds: 60 },
  async handle({ input: { text, voice_id, language }, port, request, sql, user }) {
    await requireVoice(sql, user.id, voice_id, text);
    const audio = await port("speech").speak({ text, voiceId: voice_id, language });
    if (request.headers.get("accept")?.includes(MP3))
      return new Response(audio, { headers: { "content-type": MP3 } });
    return { audio_base64: await audioAsBase64(audio) };
  },
});
