import type { Sql } from "postgres";
import type { TranslationPort } from "../../supabase/functions/_shared/ports/translation.ts";
import { demoTranslation } from "./demoTranslations.ts";
import { record } from "./records.ts";

const baseLanguage = (code: string) => code.toLowerCase().replace(/-.*/, "");
const guessLanguage = (text: string) => (/\p{Script=Han}/u.test(text) ? "zh" : "en");

/**
 * Translates the development data. Any other text it only marks with the language asked for: "Hello" in French is
 * "[fr] Hello".
 */
export function translationStandIn(sql: Sql): TranslationPort {
  return {
    async translate(request) {
      await record(sql, "translation", request);
      const { text, from, to } = request;
      const source = from === "auto" ? guessLanguage(text) : baseLanguage(from);
      const target = baseLanguage(to);
      const untranslated = source === target ? text : `[${to}] ${text}`;
      return demoTranslation(text, target) ?? untranslated;
    },
  };
}
