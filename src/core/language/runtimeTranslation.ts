import { coalesce } from "../async/coalesce";
import { observable } from "../async/observable";
import { settings } from "../settings";
import {
  findTranslations,
  readStartingTranslations,
  shareTranslations,
  type Translation,
  translateText,
} from "./api";
import { storageCode } from "./languageCodes";

const DO_NOT_TRANSLATE = new Set([
  ...["Zumi", "Zumi Chat", settings.wordmark, "My AI", "MyAI", "Korvane", "Korvane Cloud", "Korvane AI"],
  ...["Agora", "Google", "Apple", "WeChat", "WhatsApp", "Telegram", "Supabase", "Stripe", "ElevenLabs"],
  ...["OpenAI", "iOS", "Android", "Web", "QR", "AI", "VIP"],
]);

/** A screen asks for all its texts at once. They are looked up together, and shown and stored together. */
const TOGETHER_MS = 100;

/** A visitor's texts are not translated, and too many at once are refused. */
const TRY_AGAIN_MS = 30_000;

/** Advances whenever translations arrive, so that screens draw again. */
export const translationRevision = observable(0);

function createDictionary(lang: string) {
  const code = storageCode(lang);
  /** English text → translation. */
  const known = new Map<string, string>();
  const asked = new Set<string>();
  let toFind: string[] = [];
  let toShare: Translation[] = [];

  function learn(translations: Translation[]) {
    if (translations.length === 0) return;
    for (const { source_text, translated_text } of translations) known.set(source_text, translated_text);
    translationRevision.set(translationRevision.get() + 1);
  }

  const loaded = readStartingTranslations(code).then(({ data }) => learn(data ?? []));

  const find = coalesce(async () => {
    await loaded;
    const texts = toFind.filter((text) => !known.has(text));
    toFind = [];
    if (texts.length === 0) return;
    try {
      // The first download holds only part of what is stored, and others may have added a text since.
      learn(await findTranslations(code, texts));
      for (const text of texts) if (!known.has(text)) void translate(text);
    } catch (error) {
      console.warn("[core/language] translations could not be looked up:", error);
      // The next time that they are drawn, they are asked for again.
      for (const text of texts) asked.delete(text);
    }
  }, TOGETHER_MS);

  async function translate(text: string) {
    const { data, error } = await translateText(text, "en", lang);
    if (error) {
      setTimeout(() => asked.delete(text), TRY_AGAIN_MS);
      return;
    }
    toShare.push({ source_text: text, translated_text: data.translated || text });
    share.request();
  }

  const share = coalesce(async () => {
    const translations = toShare;
    toShare = [];
    learn(translations);
    // The next texts are shown however long this takes.
    void shareTranslations(
      code,
      translations.filter(({ source_text, translated_text }) => translated_text !== source_text),
    );
  }, TOGETHER_MS);

  return {
    known,
    ask(text: string) {
      if (asked.has(text)) return;
      asked.add(text);
      toFind.push(text);
      find.request();
    },
  };
}

const dictionaries = new Map<string, ReturnType<typeof createDictionary>>();

function dictionaryOf(lang: string) {
  const dictionary = dictionaries.get(lang) ?? createDictionary(lang);
  dictionaries.set(lang, dictionary);
  return dictionary;
}

/**
 * An English interface text in `lang`. Never waits: an unknown text comes back in English and is
 * translated in the background. Results go into a public table, so never pass what a user wrote.
 */
export function runtimeTranslation(lang: string, text: string): string {
  if (!text || lang === "en" || DO_NOT_TRANSLATE.has(text.trim())) return text;
  const { known, ask } = dictionaryOf(lang);
  const translated = known.get(text);
  if (translated === undefined) ask(text);
  return translated || text;
}
