import { observable } from "../async/observable";
import { settings } from "../settings";
import {
  readRuntimeTranslation,
  readStartingTranslations,
  shareRuntimeTranslation,
  translateText,
} from "./api";
import { storageCode } from "./languageCodes";

const DO_NOT_TRANSLATE = new Set([
  ...["Zumi", "Zumi Chat", settings.wordmark, "My AI", "MyAI", "Korvane", "Korvane Cloud", "Korvane AI"],
  ...["Agora", "Google", "Apple", "WeChat", "WhatsApp", "Telegram", "Supabase", "Stripe", "ElevenLabs"],
  ...["OpenAI", "iOS", "Android", "Web", "QR", "AI", "VIP"],
]);

interface Dictionary {
  /** English text → translation. A text that could not be translated maps to itself. */
  known: Map<string, string>;
  pending: Set<string>;
  loaded: Promise<void>;
}

const dictionaries = new Map<string, Dictionary>();

/** Advances whenever a translation arrives, so that screens draw again. */
export const translationRevision = observable(0);

async function loadRuntimeTranslations(code: string, known: Map<string, string>): Promise<void> {
  const { data } = await readStartingTranslations(code);
  for (const row of data ?? []) known.set(row.source_text, row.translated_text);
}

function dictionaryOf(lang: string): Dictionary {
  let dictionary = dictionaries.get(lang);
  if (!dictionary) {
    const known = new Map<string, string>();
    dictionary = { known, pending: new Set(), loaded: loadRuntimeTranslations(storageCode(lang), known) };
    dictionaries.set(lang, dictionary);
  }
  return dictionary;
}

async function findTranslation(lang: string, text: string): Promise<string> {
  const code = storageCode(lang);
  // The first download holds only part of the cache, and others may have added the text since.
  const stored = await readRuntimeTranslation(code, text);
  if (stored.data?.translated_text) return stored.data.translated_text;

  const translated = (await translateText(text, "en", lang)).data?.translated || text;
  if (translated !== text) await shareRuntimeTranslation(code, text, translated);
  return translated;
}

async function learn(lang: string, text: string, { known, pending, loaded }: Dictionary): Promise<void> {
  pending.add(text);
  try {
    await loaded;
    if (!known.has(text)) known.set(text, await findTranslation(lang, text));
    translationRevision.set(translationRevision.get() + 1);
  } catch (error) {
    console.warn("[core/language] a translation failed:", error);
  } finally {
    pending.delete(text);
  }
}

/**
 * An English interface text in `lang`. Never waits: an unknown text comes back in English and is
 * translated in the background. Results go into a public table, so never pass what a user wrote.
 */
export function runtimeTranslation(lang: string, text: string): string {
  if (!text || lang === "en" || DO_NOT_TRANSLATE.has(text.trim())) return text;
  const dictionary = dictionaryOf(lang);
  const translated = dictionary.known.get(text);
  if (translated === undefined && !dictionary.pending.has(text)) void learn(lang, text, dictionary);
  return translated || text;
}
