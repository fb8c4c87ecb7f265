import { z } from "zod";
import { LONGEST_VOICEOVER_SCRIPT } from "../../_shared/catalogues/textLimits.ts";
import { isPlayable, madeWhole } from "../../_shared/files/vendorFiles.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import { userFunction } from "../../_shared/serverFunction.ts";
import { askModel, modelText } from "../askModel.ts";
import { storeGenerated } from "./generatedVideos.ts";

export const SCRIPT_INSTRUCTION = `You write the voice-over of a short video. The user's message is JSON: its topic, \
its duration in seconds and its language. Answer with one JSON object whose "script" holds only the spoken words, \
few enough to be said calmly in that time.`;

const MP3 = { headers: { "content-type": "audio/mpeg" } };

const scriptBrief = z.object({
  topic: z.string().max(10_000).default(""),
  duration: z.number().positive().max(180).default(5),
  lang: z.enum(["zh", "en"]).default("en"),
});
export type ScriptBrief = z.infer<typeof scriptBrief>;

/** Speaks a script in the caller's own cloned voice, and first writes one if none is given. */
export const generateVoiceover = userFunction({
  name: "video-voiceover-generate",
  input: scriptBrief.extend({ script: z.string().trim().max(LONGEST_VOICEOVER_SCRIPT).optional() }),
  rateLimit: { calls: 60, seconds: 3600 },
  async handle({ input: { script: given, ...brief }, user, ...context }) {
    const [speaker] = await context.sql<{ voice_id: string | null; language: string | null }[]>`
      select account.voice_id, profile.language from users account join user_profiles profile using (user_id)
      where user_id = ${user.id}`;
    if (!speaker?.voice_id) throw new Refusal("NO_VOICE_CLONE", "Record a voice clone first.");

    const answer = z.object({ script: modelText(LONGEST_VOICEOVER_SCRIPT) });
    const script =
      given ||
      (await askModel(context.port("languageModel"), { instruction: SCRIPT_INSTRUCTION, brief, answer }))
        .script;
    const spoken = { text: script, voiceId: speaker.voice_id, language: speaker.language || undefined };
    const sound = await madeWhole(
      async () => new Response(await context.port("speech").speak(spoken), MP3).blob(),
      (file) => isPlayable(context, "sound", file),
    );
    return { voiceover_url: await storeGenerated(context, sound, "mp3"), script };
  },
});
