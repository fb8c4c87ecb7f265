import { z } from "zod";
import { delay } from "../_shared/delay.ts";
import { storePublicFile } from "../_shared/files/publicFiles.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { type Context, userFunction } from "../_shared/serverFunction.ts";
import { languageCode } from "../core/translate.ts";

/** Whatever takes longer than this would only confuse. */
const LATE_MS = 6000;

const isSameLanguage = (one: string, other: string) => one.split("-")[0] === other.split("-")[0];

/** Null when it fails or is late. */
const inTime = <T>(work: Promise<T>) => Promise.race([work, delay(LATE_MS).then(() => null)]);

async function speak({ admin, port }: Context, text: string, voiceId: string) {
  const mp3 = await new Response(await port("speech").speak({ text, voiceId })).blob();
  const file = new Blob([mp3], { type: "audio/mpeg" });
  return storePublicFile(admin, "meeting-voices", `${crypto.randomUUID()}.mp3`, file);
}

/** One phrase of a host or co-host, for all who listen: whatever their number, it is translated once a language. */
export const saySubtitle = userFunction({
  name: "activity-session-say",
  input: z.object({
    session_id: z.guid(),
    source_lang: languageCode,
    source_text: z.string().trim().min(1).max(2000),
    /** The speaker's place in the media room. */
    speaker_uid: z.int32().optional(),
  }),
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input, address, paidBy, sql, user }) {
    const { session_id, source_lang, source_text, speaker_uid = null } = input;
    const created_at = new Date();
    const [{ voice_id, languages }] = await sql<[{ voice_id: string | null; languages: string[] }]>`
      select * from private.listeners_to(${user.id}, ${session_id})`;

    const room = paidBy({ userId: user.id, address, room: session_id });
    const translations: Record<string, string> = {};
    const voices: Record<string, string> = {};
    let is_exhausted = false;
    async function interpret(to: string) {
      if (isSameLanguage(source_lang, to)) {
        translations[to] = source_text;
        return;
      }
      const text = await inTime(
        room.port("translation").translate({ text: source_text, from: source_lang, to }),
      );
      if (!text) return;
      translations[to] = text;
      const voice = voice_id && (await inTime(speak(room, text, voice_id)));
      if (voice) voices[to] = voice;
    }
    function report(error: unknown) {
      if (error instanceof Refusal && error.code === "BUDGET_EXHAUSTED") is_exhausted = true;
      else console.warn("[meetings] a phrase was not interpreted:", error);
    }
    await Promise.all(languages.map((to) => interpret(to).catch(report)));

    await sql`
      insert into public.act_subtitles (
        session_id, speaker_zumi_number, speaker_uid, speaker_name, source_lang, source_text,
        translations, voices, is_exhausted, created_at
      )
      select
        ${session_id}, zumi_number, ${speaker_uid}, nullif(display_name, ''), ${source_lang}, ${source_text},
        ${sql.json(translations)}, ${voice_id && sql.json(voices)}, ${is_exhausted}, ${created_at}
      from private.people where user_id = ${user.id}`;
    return { ok: true };
  },
});
