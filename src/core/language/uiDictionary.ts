import { useEffect, useState } from "react";
import { settings } from "../settings";
import { readUiStrings, translateText } from "./api";
import { ENGLISH_STRINGS } from "./englishStrings";
import { storageCode } from "./languageCodes";
import { readsChinese } from "./text";

type UiDictionary = ReadonlyMap<string, string>;

const NO_STRINGS: UiDictionary = new Map();

const NAV_LABELS_ZH: Record<string, string> = {
  "nav.profile": "我",
  "nav.home": "首页",
  "nav.messages": "消息",
  "nav.apps": "应用",
  "nav.myai": "My AI",
  "nav.settings": "设置",
  "nav.arena": "竞技场",
  "nav.meeting": "会议",
  "nav.livestream": "直播",
  "nav.classroom": "课堂",
};

const uiTranslationCache = new Map<string, UiDictionary>();
const completeDictionaries = new Map<string, Promise<UiDictionary>>();

/** The strings stored for a language. Finding none is not remembered. */
export async function loadStoredStrings(lang: string): Promise<UiDictionary> {
  const code = storageCode(lang);
  const cached = uiTranslationCache.get(code);
  if (cached) return cached;

  const { data } = await readUiStrings(code);
  if (!data?.length) return NO_STRINGS;
  const dictionary = new Map(data.map((row) => [row.key, row.value.replace("{code}", settings.kycTestCode)]));
  uiTranslationCache.set(code, dictionary);
  return dictionary;
}

async function translateEnglishStrings(lang: string): Promise<UiDictionary> {
  const entries = Object.entries(ENGLISH_STRINGS).map(async ([key, english]) => {
    const { data } = await translateText(english, "en", lang);
    return [key, data?.translated || english] as const;
  });
  return new Map(await Promise.all(entries));
}

/** The stored strings, or, for a language that has none, the English table machine-translated. */
export function loadUiDictionary(lang: string): Promise<UiDictionary> {
  let dictionary = completeDictionaries.get(lang);
  if (!dictionary) {
    dictionary = loadStoredStrings(lang).then((stored) =>
      stored.size > 0 ? stored : translateEnglishStrings(lang),
    );
    completeDictionaries.set(lang, dictionary);
  }
  return dictionary;
}

/** The dictionary of `lang`, or null while it loads; never that of an earlier language. */
export function useUiDictionary(lang: string, load: (lang: string) => Promise<UiDictionary>) {
  const [loaded, setLoaded] = useState({ lang: "en", dictionary: NO_STRINGS });

  useEffect(() => {
    if (lang === "en") return;
    let wanted = true;
    load(lang)
      .catch((error) => {
        console.error("[core/language] a translation failed:", error);
        return NO_STRINGS;
      })
      .then((dictionary) => {
        if (wanted) setLoaded({ lang, dictionary });
      });
    return () => {
      wanted = false;
    };
  }, [lang, load]);

  if (lang === "en") return NO_STRINGS;
  return loaded.lang === lang ? loaded.dictionary : null;
}

export function uiString(lang: string, dictionary: UiDictionary | null, key: string): string {
  const navLabel = readsChinese("zhAndTw", lang) ? NAV_LABELS_ZH[key] : undefined;
  return navLabel ?? (dictionary?.get(key) || ENGLISH_STRINGS[key] || key);
}
