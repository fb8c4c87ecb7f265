import { currentLanguage } from "./currentLanguage";
import { runtimeTranslation } from "./runtimeTranslation";

/** A text in both written languages, as a feature's `texts.ts` holds it. */
export interface Text {
  en: string;
  zh: string;
}

/** What reads the same to everyone: a name, a code that has no words, or a text of one language only. */
export const untranslated = (text: string): Text => ({ en: text, zh: text });

export const langCodeOf = (isChinese: boolean): keyof Text => (isChinese ? "zh" : "en");

const zhAndTw = (lang: string) => lang === "zh" || lang === "zh-TW";

/**
 * Who is shown the Chinese side of a text. Screens differ in this on purpose: a texts module that does not
 * follow `zhOnly`, the usual rule, exports its own as `textRule`, and its screens hand that to `useText`.
 */
const TEXT_RULES = {
  /** Simplified Chinese only; everyone else reads English. */
  zhOnly: (lang: string) => lang === "zh",
  /** Simplified and Traditional Chinese; everyone else reads English. */
  zhAndTw,
  /** Any code that begins with "zh"; everyone else reads English. */
  anyZh: (lang: string) => lang.startsWith("zh"),
  /** Like `zhAndTw`, but other languages get the English machine-translated, as through `tx`. */
  translated: zhAndTw,
};

export type TextRule = keyof typeof TEXT_RULES;

export function readsChinese(rule: TextRule = "zhOnly", lang = currentLanguage()): boolean {
  return TEXT_RULES[rule](lang);
}

/** Picks a side outside React, by default for the current language. Components use `useText`. */
export function pickText(text: Text, rule?: TextRule, lang = currentLanguage()): string {
  if (readsChinese(rule, lang)) return text.zh;
  return rule === "translated" ? runtimeTranslation(lang, text.en) : text.en;
}
