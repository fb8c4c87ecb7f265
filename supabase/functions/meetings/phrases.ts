import { z } from "zod";
import { delay } from "../_shared/delay.ts";
import { storePublicFile } from "../_shared/files/publicFiles.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { type Context, userFunction } from "../_shared/serverFunction.ts";
import { languageCode } from "../core/translate.ts";

/** Whatever takes longer than this would only confuse. */
const LATE_MS = 6000;
const QUICK_MS = 1500;

const isSameLanguage = (one: string, other: string) => one.split("-")[0] === other.split("-")[0];

/** Null when it is late. */
const inTime = <T>(work: Promise<T>, ms = LATE_MS) => Promise.race([work, delay(ms).then(() => null)]);

async function speak({ admin, port }: Context, spoken: { text: string; voiceId: string; language: string }) {
  const mp3 = await new Response(await port("speech").speak(spoken)).blob();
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
    const [{ voice_id, languages }] = await sql<[{ voice_id: string | null; languages: string[] }]>`
      select * from private.listeners_to(${user.id}, ${session_id})`;
    const understands = (to: string) => isSameLanguage(source_lang, to);
    const foreign = languages.filter((to) => !understands(to));
    const translations = Object.fromEntries(languages.filter(understands).map((to) => [to, source_text]));

    // The words are shown at once, and what becomes of them as soon as it is there.
    const [{ id }] = await sql<[{ id: string }]>`
      insert into public.act_subtitles (
        session_id, speaker_zumi_number, speaker_uid, speaker_name, source_lang, source_text, translations, voices
      )
      select
        ${session_id}, zumi_number, ${speaker_uid}, nullif(display_name, ''), ${source_lang}, ${source_text},
        ${sql.json(translations)}, ${voice_id && sql.json({})}
      from private.people where user_id = ${user.id}
      returning id`;
    if (foreign.length === 0) return { is_translated: true };

    const room = paidBy({ userId: user.id, address, room: session_id });
    let is_exhausted = false;
    function report(error: unknown) {
      if (error instanceof Refusal && error.code === "BUDGET_EXHAUSTED") is_exhausted = true;
      else console.warn("[meetings] a phrase was not interpreted:", error);
    }
    /** By language. Empty where nothing came of it. */
    async function makeFor(those: string[], make: (to: string) => Promise<string>) {
      const made = those.map(async (to) => [to, (await inTime(make(to)).catch(report)) ?? ""] as const);
      return Object.fromEntries(await Promise.all(made));
    }
    /** Everybody in the room hears of each change, so there is one for all languages. */
    const tell = (voices: Record<string, string>) => sql`
      update public.act_subtitles set
        translations = ${sql.json(translations)}, voices = ${voice_id && sql.json(voices)},
        is_exhausted = ${is_exhausted}
      where id = ${id}`;

    const translated = await makeFor(foreign, async (to) =>
      room.port("translation").translate({ text: source_text, from: source_lang, to }),
    );
    Object.assign(translations, translated);
    await tell({});

    const spoken = foreign.filter((to) => translated[to]);
    const reply = { is_translated: spoken.length === foreign.length };
    if (!voice_id || spoken.length === 0) return reply;
    const voices: Record<string, string> = {};
    const making = makeFor(spoken, async (to) => {
      const voice = await speak(room, { text: translated[to] ?? "", voiceId: voice_id, language: to });
      voices[to] = voice;
      return voice;
    });
    // Some languages have only a slow voice, for which the other listeners don't wait.
    if (!(await inTime(making, QUICK_MS))) await tell({ ...voices });
    await tell(await making);
    return reply;
  },
});
