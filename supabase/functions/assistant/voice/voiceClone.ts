import { z } from "zod";
import { clipText } from "../../_shared/clipText.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import { userFunction } from "../../_shared/serverFunction.ts";
import { readsScript } from "./readsScript.ts";

const LARGEST_SAMPLE = 10 * 1024 * 1024;
const LONGEST_PREVIEW = 5000;

/** Every sample arrives named ".webm", so its first bytes say what it is. */
async function containerOf(sample: Blob) {
  const head = String.fromCharCode(...new Uint8Array(await sample.slice(0, 8).arrayBuffer()));
  if (head.startsWith("\x1a\x45\xdf\xa3")) return "webm";
  return head.slice(4) === "ftyp" ? "mp4" : null;
}

export const voiceCloneUpload = userFunction({
  name: "voice-clone-upload",
  format: "form",
  input: z.object({ audio: z.file() }),
  rateLimit: { calls: 10, seconds: 3600 },
  refusalForm: ({ code, message, status }) =>
    Response.json({ success: false, error: message, code }, { status }),
  async handle({ input: { audio }, port, sql, user }) {
    if (audio.size > LARGEST_SAMPLE)
      throw new Refusal("sample_too_large", "The recording is larger than 10 MB.");
    const container = await containerOf(audio);
    if (!container) throw new Refusal("sample_not_audio", "The recording must be WebM or MP4 audio.");

    const sample = new File([audio], `voice-sample.${container}`, { type: `audio/${container}` });
    // Silence, or a stranger's voice from elsewhere, would take the place of the user's own.
    const heard = await port("speechToText").transcribe({ userId: user.id, recording: sample });
    if (!readsScript(heard))
      throw new Refusal("script_not_heard", "The recording does not hold the text that is to be read aloud.");
    const name = `zumi-${crypto.randomUUID()}`;
    await sql`insert into private.cloned_voices (name, user_id) values (${name}, ${user.id})`;
    const voiceId = await port("voiceClone").clone({ name, sample });
    await sql.begin(async (tx) => {
      const { count } = await tx`
        update public.users set voice_id = ${voiceId}, voice_cloned_at = now() where user_id = ${user.id}`;
      if (count === 0) throw new Refusal("NOT_FOUND", "This account does not exist.");
      await tx`update public.user_profiles set voice_id = ${voiceId} where user_id = ${user.id}`;
      await tx`update private.cloned_voices set voice_id = ${voiceId} where name = ${name}`;
    });
    return { success: true, voice_id: voiceId };
  },
});

/** Reads a text in the caller's own voice. The speech model tells the language from the text. */
export const voiceClonePreview = userFunction({
  name: "voice-clone-preview",
  input: z.object({
    text: z.string().trim().min(1),
    voice_id: z.string().max(100),
    /** The voice reads every language by itself. */
    lang: z.string().optional(),
  }),
  rateLimit: { calls: 30, seconds: 60 },
  async handle({ input: { text, voice_id }, port, sql, user }) {
    const [own] = await sql`select 1 from public.users where user_id = ${user.id} and voice_id = ${voice_id}`;
    if (!own) throw new Refusal("FORBIDDEN", "Only your own voice can be previewed.");
    const audio = await port("speech").speak({
      text: clipText(text, LONGEST_PREVIEW),
      voiceId: voice_id,
    });
    return new Response(audio, { headers: { "content-type": "audio/mpeg" } });
  },
});
