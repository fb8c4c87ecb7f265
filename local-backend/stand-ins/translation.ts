import type { Sql } from "postgres";
import type { TranslationPort } from "../../supabase/functions/_shared/ports/translation.ts";
import { record } from "./records.ts";

const baseLanguage = (code: string) => code.toLowerCase().split("-")[0];
const guessLanguage = (text: string) => (/\p{Script=Han}/u.test(text) ? "zh" : "en");

/** Marks the text with the language asked for: "Hello" in French is "[fr] Hello". */
export function translationStandIn(sql: Sql): TranslationPort {
  return {
    async translate(request) {
      await record(sql, "translation", request);
      const { text, from, to } = request;
      const source = from === "auto" ? guessLanguage(text) : baseLanguage(from);
      return source === baseLanguage(to) ? text : `[${to}] ${text}`;
    },
  };
}
