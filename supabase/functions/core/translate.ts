import { z } from "zod";
import { userFunction } from "../_shared/serverFunction.ts";
import { translateOnce } from "./translateOnce.ts";

/** An interface code ("fr", "zh-TW") or a speech locale ("en-US"). Nothing else may reach a prompt. */
export const languageCode = z.string().regex(/^[a-z]{2,3}(-[A-Za-z0-9]{2,4}){0,2}$/, "Not a language code");

/** The cache files Simplified Chinese under its full tag. */
const storageCode = (code: string) => (code === "zh" ? "zh-CN" : code);

export const translate = userFunction({
  name: "translate",
  whileHeld: "Reading in one's own language.",
  input: z.object({
    text: z.string().min(1).max(20_000),
    from_lang: z.literal("auto").or(languageCode),
    to_lang: languageCode,
    /** The call in which the caller has just said the text: their voice may repeat it there. */
    said_in: z.guid().optional(),
  }),
  // A change of language asks for every text on the screen at once.
  rateLimit: { calls: 600, seconds: 60 },
  async handle({ input: { text, from_lang, to_lang, said_in }, user, ...context }) {
    const { sql } = context;
    const translated = await translateOnce(context, { text, from: from_lang, to: to_lang });

    if (said_in) await sql`select private.lend_voice(${user.id}, ${said_in}, ${text.trim()})`;
    await sql`select private.lend_voice_to_translation(${text.trim()}, ${translated.trim()})`;

    // The text may be private, so only a digest is kept. It lets the caller cache an interface text.
    if (from_lang === "en") {
      await sql`select private.vouch_for_translation(${storageCode(to_lang)}, ${text}, ${translated})`;
    }
    return { translated };
  },
});
